/*
 * Tests parts of the store against a sandbox server: how counts are written, how a name becomes a
 * seller's DID, and what the star filter and the collections bar do when drawn. The sandbox is
 * started and its settings are put on globalThis before the tested modules load. The tests share
 * its faults and its request log, which are emptied after each one so that no test sees the
 * traffic of another.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Static imports are hoisted and would run ahead of the settings above, so these modules are
 * imported dynamically.
 */
const {resolveName, resolveStore} = await import('@/lib/shop/api/resolve-name')
const {storeCount} = await import('./count')
const {StarFilter} = await import('./ReviewsTab')
const {ProductCollectionsBar} = await import('./ProductCollectionsBar')

i18n.loadAndActivate({locale: 'en', messages: {}})
const show = (view: ReactNode) =>
  render(
    <GestureHandlerRootView>
      <I18nProvider i18n={i18n}>{view}</I18nProvider>
    </GestureHandlerRootView>,
  )

const {amina} = sandbox.accounts
const PAGE = '/api/v1/pages/web/*'
const asked = () => sandbox.requests.map(({path}) => path)

afterEach(() => {
  cleanup()
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

// The expected texts follow binary fractions: 1.25 is exact and goes up to 1.3, while 1.45 is
// stored slightly below its value and goes down to 1.4.
test.each([
  [0, '0'],
  [999, '999'],
  [1000, '1.0K'],
  [1250, '1.3K'],
  [1450, '1.4K'],
  [999_999, '1000.0K'],
  [1_500_000, '1.5M'],
])('%d is written %s', (count, text) => expect(storeCount(count)).toBe(text))

test('an own handle is found without the web site', async () => {
  expect(await resolveStore(amina.handle)).toBe(amina.did)
  // The single entry shows that the page API is left alone once the handle resolves.
  expect(asked()).toEqual(['/xrpc/com.atproto.identity.resolveHandle'])
  expect(await resolveStore('did:plc:anybody')).toBe('did:plc:anybody')
})

test.each([
  ['at the top', {sellerDid: 'did:plc:top', data: {sellerDid: 'did:plc:data'}}, 'did:plc:top'],
  ['in the data', {success: true, data: {sellerDid: 'did:plc:data'}}, 'did:plc:data'],
  ['no DID', {success: true, data: {sellerDid: 'amina'}}, null],
  ['nobody', {success: true}, null],
])('the page of a name without an account tells the seller: %s', async (_, body, did) => {
  sandbox.faults.next(PAGE, {status: 200, body})
  expect(await resolveName('some/page')).toBe(did)
  // The slash is escaped, so the whole name stays one segment of the path.
  expect(asked()).toContain('/api/v1/pages/web/some%2Fpage')
})

test('a name that nobody has, and services that are away, give nothing', async () => {
  expect(await resolveName('nobody-at-all')).toBeNull()
  // Both routes have to fail here, the handle lookup and then the page, and the answer is still
  // null and not an exception.
  sandbox.faults.next('*resolveHandle', {drop: true})
  sandbox.faults.next(PAGE, {status: 500})
  expect(await resolveName('amina')).toBeNull()
})

test('a service that hangs is not waited for', async () => {
  sandbox.faults.hold('*resolveHandle')
  // Just the timeout functions are faked; the sandbox traffic keeps its real timing.
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']})
  // The expectation is attached before the clock moves, since a rejection during the advance would
  // otherwise have no handler yet.
  const found = expect(resolveStore('amina')).rejects.toThrow('resolve_timeout')
  await vi.advanceTimersByTimeAsync(5000)
  await found
  vi.useRealTimers()
})

test('pressing the chosen stars shows all reviews again', () => {
  const change = vi.fn()
  const press = (name: string) => fireEvent.click(screen.getByRole('button', {name}))
  show(<StarFilter stars={4} onChange={change} />)
  press('Reviews with 1 star')
  press('Reviews with 4 stars')
  press('All reviews')
  // Nothing rerenders the filter, so stars stays 4 and the second press hits the chosen one, which
  // gives undefined just like All reviews.
  expect(change.mock.calls).toEqual([[1], [undefined], [undefined]])
})

test('only collections with something in them are offered', () => {
  // The cast lets in values that the type forbids. Index 0 (3) and index 3 ('2') are kept; 0,
  // undefined and 'many' are not.
  const counts = [3, 0, undefined, '2', 'many'] as number[]
  const collections = counts.map((productCount, at) => ({
    id: `${at}`,
    name: `No ${at}`,
    productCount,
  }))
  show(<ProductCollectionsBar collections={collections} chosen="3" onPress={() => {}} />)
  const shown = screen.getAllByRole('button').map(chip => chip.getAttribute('aria-label'))
  expect(shown).toEqual(['No 0', 'No 3'])
})
