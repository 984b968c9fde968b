/*
 * Answers what is asked about circles and topics: their pages, searches, recommendations, and who
 * follows a topic. The counts are worked out on each request from listed and the comments, so they
 * move with new posts without a stored counter. Searches filter the stored circles or topics first
 * and hand pageOf the function that makes the records.
 */
import { NOTICE } from '@/api/posts'
import * as api from '@/api/topics'
import type { Id } from '@/common/endpoint'
import { switchNums } from '@/common/format'
import { answer, refuse } from '../answer'
import type { World } from '../world'
import { allCircles, allTopics, mayPostIn, topicFollows, type Circle, type Topic } from './circles'
import { pageOf } from './comments'
import { listed } from './postAnswers'
import { allComments, circleOf, postRecord, reader, type Post } from './posts'

/** How many people have posted or commented there. */
function people(world: World, posts: Post[]) {
  const ids = new Set(posts.map(({ id }) => id))
  // A set, so somebody who both posts and comments counts once. Deleted comments still count,
  // while those on a testing project have no dynamicId and drop out.
  return new Set(
    [...posts, ...allComments(world).filter(({ dynamicId }) => ids.has(dynamicId!))].map(({ userId }) => userId),
  ).size
}

function circleRecord(world: World, { id, name, introduction, logoPic, coverPic }: Circle): api.FeedCircle {
  const posts = listed(world, { circleId: id })
  return {
    id,
    name,
    introduction,
    logoPic,
    coverPic,
    dynamicNumStr: switchNums(posts.length),
    joinCountStr: switchNums(people(world, posts)),
  }
}
function topicRecord(world: World, topic: Topic): api.Topic {
  const posts = listed(world, { topicId: topic.id })
  // Relies on each topic naming a circle that exists; otherwise the destructuring would throw.
  const { name, logoPic } = circleOf(world, topic)!
  const count = people(world, posts)
  return {
    ...topic,
    top: Number(Boolean(topic.top)),
    circleName: name,
    circleLogoPic: logoPic,
    participateUserCount: count,
    participateUserCountStr: switchNums(count),
    dynamicCountStr: switchNums(posts.length),
    attentionStatus: topicFollows(world).has(`${reader(world)} ${topic.id}`),
  }
}

const circleById = (world: World, id: Id) => circleOf(world, { circleId: Number(id) }) ?? refuse('圈子不存在')
const topicById = (world: World, id: Id) =>
  allTopics(world).find((topic) => topic.id === Number(id)) ?? refuse('话题不存在')
const topicsOf = (world: World, { id }: Circle) => allTopics(world).filter(({ circleId }) => circleId === id)
/**
 * A missing or blank word matches everything, since any text includes the empty string.
 */
const about =
  (word = '') =>
  ({ name, introduction }: Circle | Topic) =>
    `${name} ${introduction}`.includes(word.trim())

answer(api.circleDetails, ({ id }, world) => {
  const found = circleById(world, id)
  const circle = circleRecord(world, found)
  // Asked for by type, as the circle's ordinary list leaves notices out. The answer shows two at
  // most but counts them all.
  const notices = listed(world, { circleId: id, dynamicType: NOTICE })
  return {
    circle,
    joinCountStr: circle.joinCountStr,
    topicList: topicsOf(world, found).map((topic) => topicRecord(world, topic)),
    announcementList: notices.slice(0, 2).map((post) => postRecord(world, post)),
    announcementNum: notices.length,
  }
})
answer(api.circleAllowUserRelation, ({ id }, world) => (mayPostIn(world.user, circleById(world, id)) ? '1' : '0'))
answer(api.circleCircleAllowUserRelation, (input, world) =>
  pageOf(
    world,
    allCircles(world)
      .filter((circle) => mayPostIn(world.user, circle))
      .filter(about(input.content)),
    input,
    circleRecord,
  ),
)
answer(api.circleCircleV2Page, (input, world) =>
  pageOf(world, allCircles(world).filter(about(input.content)), input, circleRecord),
)
answer(api.circleCircleRecommendCircle, (_, world) => allCircles(world).map((circle) => circleRecord(world, circle)))

answer(api.topicDetail, ({ id }, world) => topicRecord(world, topicById(world, id)))
answer(api.circleTopicList, (input, world) => {
  const circle = circleById(world, input.circleId)
  // Permission matters only when allowUserRelation asks for it; a barred user then gets an empty
  // page, not a refusal.
  const barred = Number(input.allowUserRelation) && !mayPostIn(world.user, circle)
  return pageOf(world, barred ? [] : topicsOf(world, circle), input, topicRecord)
})
answer(api.circleTopgetAllTopic, (input, world) =>
  pageOf(world, allTopics(world).filter(about(input.content)), input, topicRecord),
)
answer(api.getTopicList, (input, world) => pageOf(world, allTopics(world).filter(about(input.q)), input, topicRecord))
// map makes a new array, so sorting leaves the stored topics in their order. Pinned topics lead,
// participants decide within each group, and the cut to eight must come after the sort.
answer(api.circleTopgetRecommendTopic, (_, world) =>
  allTopics(world)
    .map((topic) => topicRecord(world, topic))
    .sort((a, b) => b.top - a.top || b.participateUserCount - a.participateUserCount)
    .slice(0, 8),
)
// Lists the topics of the user named in the request, while attentionStatus in each record still
// speaks of the reader.
answer(api.attentionTopic, (input, world) =>
  pageOf(
    world,
    allTopics(world).filter(({ id }) => topicFollows(world).has(`${input.userId} ${id}`)),
    input,
    topicRecord,
  ),
)
// Looking the topic up first refuses an unknown one before anything is stored. Following twice
// adds nothing to the set.
answer(
  api.followTopic,
  ({ topicId }, world) => void topicFollows(world).add(`${world.user.id} ${topicById(world, topicId).id}`),
)
// Needs no lookup: removing a pair that is not there changes nothing.
answer(api.leaveTopic, ({ topicId }, world) => void topicFollows(world).delete(`${world.user.id} ${topicId}`))
