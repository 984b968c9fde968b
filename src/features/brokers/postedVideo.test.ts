/*
 * Checks that postedVideo takes the last message's action, bare or inside `data`, and only when it
 * is a string with an https address.
 */
import { expect, test } from 'vitest'
import { postedVideo } from './postedVideo'

const video = 'https://clinic.example/a.mp4'
test.each([
  [{ action: video }, video],
  [{ data: [{ action: 'https://clinic.example/old.mp4' }, { action: video }] }, video],
  [{ data: { action: '/api/user/summary' } }, undefined],
  [{ action: 'http://clinic.example/a.mp4' }, undefined],
  [{ action: [video] }, undefined],
  [null, undefined],
])('%j asks to save %s', (posted, saved) => expect(postedVideo(posted)).toBe(saved))
