/*
 * Runs the greeting hook in the app's test harness against a sandbox server. The hook's real
 * guide, profile and follow queries are used; only being in front and the number of waiting chats
 * are mocked. Each test opens the feed with a guide running, changes one condition, waits longer
 * than the hook's pause, and checks whether the greeting came.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Set before the app's modules are loaded, which is why those are imported dynamically further
// down: static imports would run before this line.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * The mocks read this object at each call. Changing it does not render anything, so a test calls
 * `redraw` for the hook to see the new value.
 */
const screen = {inFront: true, chats: 0}
vi.mock('@/state/shell/navigation/in-front', () => ({useIsInFront: () => screen.inFront}))
vi.mock('@/state/home/waiting-chats', () => ({
  useWaitingChats: () => ({total: screen.chats}),
}))

const {closeApp, openApp} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {ProgressGuideAction, useProgressGuide, useProgressGuideControls} = await import(
  '@/state/feeds/progress-guide'
)
const {getShouldOpenFollowDialog, setShouldOpenFollowDialog} = await import(
  '@/state/feeds/follow-greeting'
)
const {useGreeting} = await import('./useGreeting')

const {amina} = sandbox.accounts

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
  screen.inFront = true
})
afterAll(() => sandbox.close())

async function openFeed(guide: 'follow-10' | 'like-10-and-follow-7') {
  const app = await openApp(amina, () => ({
    isGreeted: useGreeting(),
    guide: useProgressGuide(guide),
    controls: useProgressGuideControls(),
  }))
  await app.now.controls.startProgressGuide(guide)
  // The guide has to be on before a test goes on, since the hook does nothing without one.
  await app.find(now => now.guide)
  return app
}
/**
 * Has to stay longer than the hook's 800 ms, or the checks that nobody was greeted would pass
 * before the timer could fire.
 */
const pause = () => act(() => new Promise(done => setTimeout(done, 1000)))

test('a newcomer whom somebody waits for is greeted afterwards', async () => {
  screen.chats = 1
  const app = await openFeed('like-10-and-follow-7')
  setShouldOpenFollowDialog(true)
  await pause()
  expect(app.now.isGreeted).toBe(false)
  // The hook looks at the chats before it asks for the flag, so the flag set above has not been
  // used up and the greeting can still come.
  screen.chats = 0
  app.redraw()
  await app.find(now => now.isGreeted)
})

test('a newcomer is greeted once they have a name, and stays greeted when the guide ends', async () => {
  // Enough failures to outlast repeated requests, so the name stays unknown until the faults are
  // cleared.
  sandbox.faults.next('app.zudi.actor.getProfile', {status: 503, times: 99})
  const app = await openFeed('like-10-and-follow-7')
  setShouldOpenFollowDialog(true)
  await pause()
  expect(app.now.isGreeted).toBe(false)

  sandbox.faults.clear()
  await act(() => queryClient.invalidateQueries())
  await app.find(now => now.isGreeted)
  expect(getShouldOpenFollowDialog()).toBe(false)
  // Ten likes and seven follows complete this guide.
  app.now.controls.captureAction(ProgressGuideAction.Like, 10)
  app.now.controls.captureAction(ProgressGuideAction.Follow, 7)
  await app.find(now => !now.guide)
  expect(app.now.isGreeted).toBe(true)
})

test('whoever leaves the feed at once is not called back', async () => {
  setShouldOpenFollowDialog(true)
  const app = await openFeed('like-10-and-follow-7')
  await vi.waitFor(() => {
    // Asking clears it, so it is put back until the feed has taken it.
    if (getShouldOpenFollowDialog()) {
      setShouldOpenFollowDialog(true)
      throw new Error('Not taken yet')
    }
  })
  // Leaving clears the running timer. The flag was already taken, so coming back finds nothing to
  // start a new one.
  screen.inFront = false
  app.redraw()
  await pause()
  screen.inFront = true
  app.redraw()
  await pause()
  expect(app.now.isGreeted).toBe(false)
})

test('whoever follows many already needs no help with it', async () => {
  const app = await openFeed('follow-10')
  setShouldOpenFollowDialog(true)
  // Setting the flag does not run the hook's effect again. Leaving and returning does, because
  // being in front is one of its dependencies.
  screen.inFront = false
  app.redraw()
  screen.inFront = true
  app.redraw()
  await pause()
  // The flag is gone, so the timer was started: it is the number of follows that prevented the
  // greeting, not a skipped effect.
  expect(getShouldOpenFollowDialog()).toBe(false)
  expect(app.now.isGreeted).toBe(false)
})
