import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {cleanup, renderHook, waitFor} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'
import {callsTo} from '../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {bandTones, useImageTone, usePrefetchTones} = await import('./image-tone')

getMirvakApiClient().setAuth(
  sandbox.accounts.amina.did,
  await callsTo(sandbox).backendToken('amina'),
)
afterEach(cleanup)
afterAll(() => sandbox.close())

const client = new QueryClient()
const wrapper = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={client}>{children}</QueryClientProvider>
)
const asked = () =>
  sandbox.requests
    .filter(({path}) => path === '/api/v1/tones')
    .map(({body}) => (body as {urls: string[]}).urls)

test.each([
  [null, [0, 0, 12]],
  ['#214263', [210, 50, 62]],
  ['#ff0000', [0, 55, 67]],
  ['#808080', [0, 12, 24]],
])('the bands of %s', (tone, [hue, held, light]) => {
  expect(bandTones(tone)).toEqual({
    clear: `hsla(${hue}, ${held}%, 26%, 0)`,
    fade: `hsla(${hue}, ${held}%, 26%, 0.86)`,
    band: `hsla(${hue}, ${held}%, 19%, 1)`,
    tint: `hsla(${hue}, ${light}%, 78%, 1)`,
  })
})

test('a list asks once for forty new pictures, and nobody asks again for a known one', async () => {
  const {accounts, settings} = sandbox
  const calls = callsTo(sandbox)
  const {avatar} = await calls.ask(`/xrpc/app.zudi.actor.getProfile?actor=${accounts.amina.did}`, {
    on: 'PUBLIC_APPVIEW',
  })
  const face = String(avatar)
  expect(face).toContain(settings.IMAGE_CDN)
  const urls = [face, ...Array.from({length: 99}, (_, at) => `https://a.test/${at}`)]
  renderHook(() => usePrefetchTones(urls), {wrapper})
  await waitFor(() => expect(client.getQueryData(['image-tone', face])).toMatch(/^#[\da-f]{6}$/))
  expect(asked()).toEqual([urls.slice(0, 40)])

  const {result} = renderHook(() => [useImageTone(face), useImageTone(urls[1]), useImageTone('')], {
    wrapper,
  })
  expect(result.current).toEqual([expect.stringMatching(/^#/), null, null])
  renderHook(() => usePrefetchTones(urls.slice(0, 41)), {wrapper})
  await waitFor(() => expect(asked()).toHaveLength(2))
  expect(asked()[1]).toEqual([urls[40]])
})
