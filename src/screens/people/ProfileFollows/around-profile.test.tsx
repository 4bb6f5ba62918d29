/*
 * Tests the counting of loaded pages and the dismissal of the contacts banner, the latter with an
 * app opened on a local sandbox server.
 */
import {renderHook} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

/**
 * The order matters: the sandbox has to run and its settings have to be global before the app's
 * modules load. That is why those are imported dynamically below; static imports would be
 * evaluated first.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {metrics} = await import('@/state/analytics/metrics')
const {closeApp, openApp} = await import('@/state/queries/testing')
const {Nux} = await import('@/state/first-run-notices/notices')
const {useNux} = await import('@/state/first-run-notices/use-nux')
const {useInternalState} = await import('@/state/people/find-contacts-banner')
const {usePagingMetric} = await import('./paging-metric')

const track = vi.spyOn(metrics, 'track').mockImplementation(() => {})

afterEach(closeApp)
afterAll(() => sandbox.close())

test('each page from the third on is counted once, and anew for another account', () => {
  const pages = (page: number, did = 'did:plc:a') => ({did, page, itemCount: page * 30})
  const {rerender} = renderHook(loaded => usePagingMetric('profile:followers:paginate', loaded), {
    initialProps: pages(0),
  })
  // Pages 1 and 2 are below the threshold and the second 3 brings nothing new, so 3, 4 and 5
  // remain.
  for (const page of [1, 2, 3, 3, 4, 5]) rerender(pages(page))
  // Page 4 would count for the first account, but a change of account only sets a new starting
  // point.
  rerender(pages(4, 'did:plc:b'))
  expect(track.mock.calls.map(([event, payload]) => ({event, ...payload}))).toEqual(
    [3, 4, 5].map(page => ({
      event: 'profile:followers:paginate',
      contextProfileDid: 'did:plc:a',
      itemCount: page * 30,
      page,
    })),
  )
})

test('the banner goes with the press that sends it away, and does not come back', async () => {
  const app = await openApp(sandbox.accounts.amina, useInternalState)
  await app.find(({visible}) => visible)
  app.now.close()
  await app.find(({visible}) => !visible)
  closeApp()

  const again = await openApp(sandbox.accounts.amina, () => ({
    ...useInternalState(),
    isKnown: useNux(Nux.FindContactsDismissibleBanner).status === 'ready',
  }))
  // Waits until the notice's state is known. Before that, a hidden banner would prove nothing
  // about the dismissal.
  await again.find(({isKnown}) => isKnown)
  expect(again.now.visible).toBe(false)
})
