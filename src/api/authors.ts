// People as the feed shows them: their page, their posts, who follows whom.
import { endpoint, type Id, type Page } from '@/common/endpoint'
import type { Paging, Post } from './posts'

export interface Author {
  id: Id
  avatar?: string
  nickName: string
  summary?: string
}
export interface Profile extends Author {
  official: boolean
  /** This user follows them. */
  isAttentionUser: boolean
  fansCount: number
  attentionCount: number
  topicCount: number
  likeCount: number
}
export interface FoundUser extends Author {
  followedCount?: number
  attentionStatus: boolean
}
/** `userId` follows `attentionUserId`; the rest is of the one that is listed. */
export interface Follow {
  userId: Id
  attentionUserId: Id
  userAvatar?: string
  userName: string
  summary?: string
  /** The caller follows that person. */
  attention: boolean
}
export interface OfficialPost {
  id: Id
  userId: Id
  avatar?: string
  nickName: string
  timeStr: string
  coverUrl?: string
  /** Of a post without one its first words, as plain text. */
  title: string
  isOwnLike: boolean
  likeNums: number
  commentCount: number
}
/** The list may say no more of a post than this. Its `title` is as in `OfficialPost`. */
export type CollectedPost = Partial<Post> &
  Pick<Post, 'id' | 'type' | 'userId' | 'timeStr' | 'commentNum'> & {
    coverUrl?: string
    /** 1: deleted. Leave out its words and pictures. */
    delFlag: number
    /** 1: banned. Leave out its words and pictures. */
    isBan: number
  }

/** The kinds of `myAttention`. */
export const FANS = 1
export const FOLLOWS = 2

type OfUser = Paging & { userId: Id }
/** @own */
export const userProfile = endpoint<{ userId: Id }, Profile>('GET /circle/user/:userId/profile')
/** @own */
export const userOwnDynamic = endpoint<OfUser, Page<Post>>('GET /circle/user/:userId/dynamics')
/** @own */
export const adminOwnDynamic = endpoint<OfUser, Page<OfficialPost>>('GET /circle/user/:userId/official-dynamics')
/** @own */
export const collectedDynamics = endpoint<Paging, Page<CollectedPost>>('GET /circle/collect-dynamic/page')
/** @own */
export const myAttention = endpoint<OfUser & { type: number }, Page<Follow>>('GET /circle/user/:userId/attention')
/** @own */
export const commonfans = endpoint<OfUser, Page<Follow>>('GET /circle/user/:userId/common-attention')
export const getUsers = endpoint<Paging & { q: string }, Page<FoundUser>>('GET /circle/circle/search/user')
