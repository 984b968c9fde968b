/*
 * Checks which filter `nextQuery` adds for each list that a post can be opened from, on top of the
 * id, the limit and the types that all cases share.
 */
import { expect, test } from 'vitest'
import type { Post } from '@/api/posts'
import { nextQuery } from './links'

/**
 * Pinned in its topic alone, so `topStatus` may appear only for source 3, and there only on the
 * first step.
 */
const post = {
  id: 7,
  type: 1,
  userId: '9',
  circleId: 2,
  topicId: 5,
  indexTop: '0',
  circleTop: '0',
  topicTop: '1',
} as Post

// '0' becomes 0 and 'null' becomes NaN: both are falsy, so the circle's query names no tab.
test.each([
  [{}, true, {}],
  [{ sourceType: '1' }, true, {}],
  [{ sourceType: '2', activeIndex: '0' }, true, { circleId: 2 }],
  [{ sourceType: '2', activeIndex: 'null' }, true, { circleId: 2 }],
  [{ sourceType: '2', activeIndex: '1' }, true, { circleId: 2, dynamicTypeStr: 2 }],
  [{ sourceType: '2', activeIndex: '2' }, true, { circleId: 2, followed: 1 }],
  [{ sourceType: '3' }, true, { topicId: 5, topStatus: true }],
  [{ sourceType: '3' }, false, { topicId: 5 }],
  [{ sourceType: '4' }, true, { homePageUserId: '9', follwed: 1 }],
  [{ sourceType: '6', goodsId: '501' }, true, { goodsId: '501' }],
])('from %j (first step: %s) the next post is looked for by %j', (place, first, filter) =>
  expect(nextQuery(post, place, first)).toEqual({ id: 7, limit: 1, typeStr: '1,2', ...filter }),
)
