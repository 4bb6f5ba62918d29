/*
 * Tests the course of a build on fake time: the question whether it may ask, the sending, the
 * sections that appear every 300 ms, and the end with a preview. It also covers what must not
 * happen: a second order from a double tap, a change after a refusal, and anything that moves once
 * the screen was left.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {createBuild} from './build'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const WISH = {taste: 'calm', seed: '#d92626'}
const BUILT = {themeId: 't1', sectionTypes: ['a', 'b'], previewUrl: 'https://shop.test/p'}

/**
 * The sender is wrapped to count its calls, and state() reads the store afresh each time.
 */
function start(send: () => Promise<unknown>, mayAsk = async () => true) {
  const asked = vi.fn(send)
  const build = createBuild({mayAsk, send: asked})
  return {...build, asked, state: () => build.now.get()}
}
/**
 * The async form also lets waiting promises settle, which the build needs between the question,
 * the reply and the first step.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

test.each([
  ['in data', {success: true, data: BUILT}],
  ['at the top', BUILT],
])('the sections appear one by one, then the preview: fields %s', async (_, reply) => {
  const {build, state} = start(async () => reply)
  void build(WISH)
  // At 299 ms the reply is in but no step has run. At 600 both sections are there and the preview
  // is not; the step at 900 finds none left and ends the build.
  await pass(299)
  expect(state()).toMatchObject({phase: 'building', shown: [], themeId: 't1'})
  await pass(301)
  expect(state()).toMatchObject({phase: 'building', shown: ['a', 'b'], previewUrl: undefined})
  await pass(300)
  expect(state()).toMatchObject({phase: 'done', previewUrl: BUILT.previewUrl, count: 1})
})

test('two taps while the question is open ask for one store', async () => {
  const answer = Promise.withResolvers<boolean>()
  const {build, asked} = start(
    async () => BUILT,
    () => answer.promise,
  )
  // The question is still open at the second tap, so it joins the first build and doesn't send
  // again.
  void build(WISH)
  void build(WISH)
  answer.resolve(true)
  await pass(1000)
  expect(asked).toHaveBeenCalledOnce()
})

test('whoever declines finds everything as it was', async () => {
  const answers = [true, false]
  const {build, state, asked} = start(
    async () => BUILT,
    async () => answers.shift()!,
  )
  await build(WISH)
  await pass(2000)
  const before = state()
  await build(WISH)
  // It must be the very same object: a refusal sets no state at all, neither a phase nor a
  // failure.
  expect(state()).toBe(before)
  expect(asked).toHaveBeenCalledOnce()
})

test.each([
  ['an error beside a theme', async () => ({...BUILT, error: {message: 'Sold out'}})],
  ['no theme', async () => ({success: true, data: {sectionTypes: ['a']}})],
  ['no answer', () => Promise.reject(new Error('lost'))],
])('%s leads back to the choices', async (_, send) => {
  const {build, state} = start(send)
  await build(WISH)
  await pass(1000)
  expect(state()).toMatchObject({phase: 'setup', hasFailed: true, shown: []})
})

test('a new build begins anew while an earlier one still appears', async () => {
  const known: unknown[] = []
  const {build, state} = start(async () => {
    // Notes what the state held as the wish went out. The second undefined shows that the first
    // build's 't1' was cleared before sending.
    known.push(state().themeId)
    return BUILT
  })
  await build(WISH)
  await pass(300)
  await build(WISH)
  expect(known).toEqual([undefined, undefined])
  expect(state()).toMatchObject({phase: 'building', shown: []})
  // Two steps for the sections and one to end. The count is 1 because the first build was stopped
  // before its own end.
  await pass(900)
  expect(state()).toMatchObject({phase: 'done', shown: ['a', 'b'], count: 1})
})

test('what comes after the screen was left is dropped, and no timer goes on', async () => {
  const reply = Promise.withResolvers<unknown>()
  const late = start(() => reply.promise)
  void late.build(WISH)
  // Lets the question be answered and the wish go out, so that leaving falls between sending and
  // reply. Left earlier, the build would not reach 'building'.
  await pass(0)
  late.leave()
  reply.resolve(BUILT)
  await pass(1000)
  expect(late.state()).toMatchObject({phase: 'building', shown: []})

  const shown = start(async () => BUILT)
  // The build settles once its timer is set, so there is one for leave() to clear.
  await shown.build(WISH)
  shown.leave()
  expect(vi.getTimerCount()).toBe(0)
})
