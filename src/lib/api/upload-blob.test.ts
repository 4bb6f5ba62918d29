/*
 * Checks which inputs `uploadBlob` passes on to the agent and which it refuses with a `TypeError`.
 */
import {expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'

// Gives the path back as its own bytes, so the text that reaches the agent shows which path was
// read.
vi.mock('@/platform/files', () => ({
  readFileBytes: async (path: string) => new TextEncoder().encode(path),
}))
const {uploadBlob} = await import('./upload-blob')

const agent = {uploadBlob: (file: BlobPart) => new Blob([file]).text()} as unknown as Agent
const send = (input: unknown) => uploadBlob(agent, input as string, 'image/jpeg')

test.each(['file:///a.JPG', '/a.jpg', 'data:,a', new Blob(['a'])])('%s is sent', async input => {
  expect(await send(input)).toBe(input instanceof Blob ? 'a' : input)
})

test.each([
  [5, 'number'],
  [{}, 'object'],
  ['https://a.test/b.jpg', 'string'],
])('%s is refused', async (input, kind) => {
  await expect(send(input)).rejects.toThrow(new TypeError(`Invalid uploadBlob input: ${kind}`))
})
