/*
 * Checks how readMissing splits addresses into groups and goes on after a failure, with an agent
 * that answers from memory.
 */
import {expect, test} from 'vitest'
import type {Agent} from '@/atproto/agent'
import {post} from '@/lib/feeds/api/tuner/fixtures'
import {readMissing} from './uri-posts'

const uris = Array.from({length: 60}, (_, i) => `at://${i}`)
const {signal} = new AbortController()

function agentThatFailsAt(...failing: number[]) {
  const asked: number[] = []
  const call = async (_: string, {uris}: {uris: string[]}) => {
    // Recorded before the failure, so asked.length is the number of this call, counted from 1.
    asked.push(uris.length)
    if (failing.includes(asked.length)) throw new Error('Busy')
    // In an order of its own.
    return {data: {posts: uris.map(uri => post('amina', 1, {uri})).reverse()}}
  }
  return {agent: {call} as unknown as Agent, asked}
}

test('posts are read in groups, one after the other, and a lost group costs only itself', async () => {
  const {agent, asked} = agentThatFailsAt(2)
  const posts = await readMissing(agent, uris, signal)
  expect(asked).toEqual([25, 25, 10])
  // Addresses 25 to 49 are lost with the second group; the others stand in the order asked for,
  // though each answer came reversed.
  expect(posts.map(({uri}) => uri)).toEqual([...uris.slice(0, 25), ...uris.slice(50)])
})

test('when no group can be read, that is a failure', async () => {
  await expect(readMissing(agentThatFailsAt(1, 2, 3).agent, uris, signal)).rejects.toThrow('Busy')
})
