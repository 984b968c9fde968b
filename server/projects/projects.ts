// A proposal becomes a project, whose fee is raised by the deposit and by donations.
import { RAISING, type Report } from '@/api/projects'
import { PROPOSAL, type NewestDynamic, type Sample } from '@/api/proposals'
import { refuse } from '../answer'
import { allPosts, isGone, postCover, postRecord, type Post } from '../feed/posts'
import { records } from '../subject'
import { cents, timeText } from '../units'
import type { World } from '../world'
import { packageById } from './packages'

export interface Proposal extends Sample {
  id: string
  userId: string
  /**
   * The order of the values matters: isOpen and the proposal control compare them with <= and >=.
   */
  status: number
  packageId: number
  /**
   * In cents, taken from the package each time the draft is written.
   */
  deposit: number
  contactName: string
  contactPhone: string
  reason: string
  pictures: string[]
  video: string
  at: number
  /** `way` 0 is stored value. */
  paid?: { at: number; way: number }
  summary: string
  /**
   * By user id: 1 is in favour, 0 against, and a 0 still counts as having voted.
   */
  votes: Map<string, number>
}
/**
 * Holds the stored proposal itself, not a copy, so later changes to it show here.
 */
export interface Project {
  id: number
  proposal: Proposal
  status: number
  video: string
  from: number
  until: number
  /** Who has been shown which post as news, as "user post". */
  seen: Set<string>
}
export interface Donation {
  id: string
  userId: string
  projectId: number
  amount: number
  /**
   * Null until the payment is settled; only then does the gift count.
   */
  paidAt: number | null
}

export const allProposals = records('proposals', (): Proposal[] => [])
export const allProjects = records('projects', (): Project[] => [])
export const allDonations = records('donations', (): Donation[] => [])
/** By the id of their post. */
export const allReports = records('testReports', () => new Map<number, Report>())

type Id = string | number
/**
 * Ids arrive as text or number, so proposals compare as text and projects as numbers. A missing
 * project id becomes NaN, which matches nothing and is refused.
 */
export const proposalById = (world: World, id: Id) =>
  allProposals(world).find((one) => one.id === String(id)) ?? refuse('检测需求不存在')
export const projectById = (world: World, id?: Id) =>
  allProjects(world).find((one) => one.id === Number(id)) ?? refuse('项目不存在')
/**
 * Compares by identity, so a stored proposal must be changed in place and not replaced by a copy.
 */
export const projectOf = (world: World, proposal: Proposal) =>
  allProjects(world).find((one) => one.proposal === proposal)

/**
 * Empty parts leave no stray dash: brand 云朵宝贝 and sample 手口湿巾 without a production time give
 * 云朵宝贝-手口湿巾.
 */
export const titleOf = (world: World, { sampleBrandsName, sampleName, sampleProduceTime, packageId }: Proposal) =>
  `关于${[sampleBrandsName, sampleName, sampleProduceTime].filter(Boolean).join('-')}的${packageById(world, packageId).name}`
export const nameOf = ({ proposal }: Project) => `${proposal.sampleBrandsName}${proposal.sampleName}公益检测`
/**
 * The result has at least one entry, and callers take the first as the cover without a check.
 */
export const picturesOf = (world: World, { proposal }: Project) =>
  proposal.pictures.length ? proposal.pictures : [packageById(world, proposal.packageId).mainImageCover]

/** What has been paid, the deposit included; the newest first. */
export function supportsOf(world: World, { id, proposal, from }: Project) {
  // The deposit is dated at the project's start, not at the day it was paid.
  const deposit = { id: proposal.id, userId: proposal.userId, amount: proposal.deposit, at: from }
  const donated = allDonations(world).flatMap((one) =>
    one.projectId === id && one.paidAt ? { ...one, at: one.paidAt } : [],
  )
  return [...donated, deposit].sort((a, b) => b.at - a.at)
}
export const sum = (list: { amount: number }[]) => list.reduce((all, { amount }) => all + amount, 0)
export const chargeOf = (world: World, { proposal }: Project) => cents(packageById(world, proposal.packageId).charge)
/** What the project still takes. */
export const leftOf = (world: World, project: Project) =>
  project.status === RAISING && world.now() < project.until
    ? chargeOf(world, project) - sum(supportsOf(world, project))
    : 0

/**
 * Draft and unpaid proposals, which their owner may still change or delete.
 */
export const isOpen = ({ status }: Proposal) => status <= PROPOSAL.unpaid

/** The newest first. */
export const postsOf = (world: World, { id }: Project) =>
  allPosts(world)
    .filter((post) => post.projectId === id && !isGone(post))
    .sort((a, b) => b.at - a.at)
/**
 * Without a project or a live post the result is empty, so spreading it into a row adds no keys.
 */
export function newestOf(world: World, project?: Project): NewestDynamic {
  const [post] = project ? postsOf(world, project) : []
  if (!post) return {}
  const { title, content, topicName } = postRecord(world, post)
  return { title, content, topicName }
}

export function dynamicRecord(world: World, post: Post) {
  const project = projectById(world, post.projectId)
  const record = postRecord(world, post)
  const [cover = ''] = picturesOf(world, project)
  // The report's fields, if the post has a report, overwrite those of the post, and the keys after
  // them overwrite both.
  return {
    ...record,
    ...allReports(world).get(post.id),
    createTime: timeText(post.at).slice(0, 16),
    commentCount: record.commentNum,
    dynamicCoverUrl: postCover(post) ?? cover,
    projectId: project.id,
    projectTitle: nameOf(project),
    projectCoverUrl: cover,
    mainImageCover: cover,
    sampleName: project.proposal.sampleName,
  }
}
