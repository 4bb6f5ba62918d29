/*
 * Checks what a refused post leaves for the next try: the thread with its uploaded film stays in
 * the work, unless the refusal says that the film is gone.
 */
import {expect, test, vi} from 'vitest'
import {RichText} from '@/atproto/rich-text/rich-text'
import {XrpcError} from '@/atproto/xrpc'
import {createPost} from '@/state/composer/state'
import {makeStitch, type Work} from './pipeline'

const post = vi.hoisted(() => vi.fn())
vi.mock('@/state/composer/post', () => ({post}))

test.each([
  ['a film that the service has cleared away is sent again', 'Could not find blob: bafk', false],
  ['after another refusal the film that is up is kept', 'Not today', true],
])('%s by the next try', async (_, message, isKept) => {
  const video = {status: 'done'} as never
  const thread = {posts: [createPost(new RichText({text: ''}), {media: {type: 'video', video}})]}
  // With halves and an address already there, makeStitch skips preparing and exporting, and the
  // thread spares it the upload: posting is the only step that runs.
  const work = {
    keys: new Map(),
    halves: {},
    url: 'https://a.test/film.mp4',
    thread,
  } as unknown as Work
  post.mockRejectedValue(new XrpcError(400, 'InvalidRequest', message))
  const input = {targetType: 'post', source: {}, clip: {}} as never
  const {signal} = new AbortController()
  await expect(makeStitch(input, work, () => {}, signal)).rejects.toThrow(message)
  expect(!!work.thread).toBe(isKept)
})
