/*
 * Checks that a push reaches the app in one form, whichever of three shapes the phone delivers.
 * The mocked `defineTask` only collects handlers, which the test then runs by hand.
 */
import {expect, test, vi} from 'vitest'

type Run = (task: {data: object}) => Promise<void>
const tasks = vi.hoisted((): Run[] => [])
vi.mock('expo-task-manager', () => ({defineTask: (_: string, run: Run) => tasks.push(run)}))
vi.mock('expo-notifications/build/registerTaskAsync', () => ({registerTaskAsync: async () => {}}))
const phone: typeof import('./background-push') = await import('./background-push.ts' as string)

// A null or plain words give no object, so the fields count. In the last case the text wins, and
// `body` is dropped.
test.each([
  ['fields of their own', {reason: 'incoming_call', callSessionId: 'c', dataString: null}],
  ['fields beside words', {reason: 'incoming_call', callSessionId: 'c', dataString: 'Ring'}],
  ['one text', {body: '…', dataString: '{"reason":"incoming_call","callSessionId":"c"}'}],
])('a push that came as %s says the same', async (_, data) => {
  const take = vi.fn(async () => {})
  phone.takeBackgroundPushes(take)
  // Each case registers anew: the last handler holds this case's `take`.
  await tasks.at(-1)!({data: {notification: null, data}})
  expect(take).toHaveBeenCalledWith({data: {reason: 'incoming_call', callSessionId: 'c'}})
})
