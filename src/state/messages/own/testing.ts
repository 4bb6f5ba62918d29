import {expect, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import type {MirvakConvoAgent} from './agent'

const CHAT = '/api/v1/chat'

interface Calls {
  // biome-ignore lint/suspicious/noExplicitAny: answers are read as a test needs them
  ask(path: string, options: {token?: string; body?: object; method?: string}): Promise<any>
  signIn(name: string): Promise<{did?: string}>
  backendToken(name: string): Promise<string>
}

/** Two people who write to each other: one with the app, the other with plain requests. */
export async function openTalk(calls: Calls, one: string, other: string, isNew = true) {
  const [mine, theirs] = await Promise.all([one, other].map(calls.backendToken))
  const people = await Promise.all([one, other].map(name => calls.signIn(name)))
  const [me = '', them = ''] = people.map(({did}) => did)
  const as = (token: string) => async (path: string, body?: object, method?: string) =>
    (await calls.ask(CHAT + path, {token, body, method})).data
  const ask = as(mine)
  const theyAsk = as(theirs)
  const {id} = await ask('/convo', {members: [them]})
  // What the world begins with is gone for both.
  if (isNew) for (const leave of [ask, theyAsk]) await leave(`/convo/${id}/leave`, {})
  return {
    id,
    me,
    them,
    ask,
    theyAsk,
    messages: `${CHAT}/messages/${id}`,
    theySay: (text: string) => theyAsk(`/messages/${id}`, {text}),
    /** The texts as the service has them, the oldest first. */
    stored: async (): Promise<string[]> =>
      (await theyAsk(`/messages/${id}?limit=100`)).map(({text}: {text: string}) => text).reverse(),
    /** The app starts, or comes back to life. */
    async start({isOnline = true} = {}) {
      resetAccountData()
      getMirvakApiClient().setAuth(me, mine)
      if (!isOnline) return
      getMirvakWebSocketClient().connect(me, mine)
      await until(() => getMirvakWebSocketClient().isConnected())
    },
  }
}

export const until = (check: () => unknown, timeout = 8000) =>
  vi.waitFor(
    async () => {
      if (!(await check())) throw new Error('Not yet')
    },
    {timeout, interval: 10},
  )

/** The rows as people see them: text, and what is wrong with it. */
export function rowsOf(agent: MirvakConvoAgent): string[] {
  return agent.getSnapshot().items.map(item => {
    if (item.type === 'error') return 'error'
    if (item.type === 'deleted-message') return 'deleted'
    const mark = item.type === 'message' ? '' : item.failed ? ' (failed)' : ' (sending)'
    return item.message.text + mark
  })
}

/** Every list of rows that somebody would have seen. */
export function watch(agent: MirvakConvoAgent) {
  const seen: string[][] = []
  agent.subscribe(() => seen.push(agent.getSnapshot().items.map(({key}) => key)))
  return seen
}

/** Rows come, but none ever changes its place among the others. */
export function expectSteady(seen: string[][]) {
  for (const [index, rows] of seen.entries()) {
    const before = seen[index - 1]?.filter(key => rows.includes(key)) ?? []
    expect(rows.filter(key => before.includes(key))).toEqual(before)
    expect(new Set(rows).size).toBe(rows.length)
  }
}
