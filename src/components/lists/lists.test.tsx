/*
 * Tests the links, the moderation and the descriptions of lists against a sandbox server that runs
 * for the whole file. The sandbox has to be up and its settings in place before the app's modules
 * load, which is why those come through dynamic imports further down. Each test starts without a
 * signed-in account, and the app is taken down after it.
 */
import {cleanup, render, screen} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {ListView} from '@/atproto/lexicon/graph'
import {startSandbox} from '../../../sandbox/server'

// These modules are replaced by components that draw nothing. Vitest lifts such calls above the
// imports, so they hold for everything loaded here.
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))

const sandbox = await startSandbox({port: 0})
// Must stand before the imports below. Static imports would run ahead of this line, and the
// modules would load without the settings.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {mockLabel} = await import('@/atproto/moderation/mock')
const {XrpcError} = await import('@/atproto/xrpc')
const {linkHost} = await import('@/components/Link/host')
const persisted = await import('@/state/persisted')
const {App, closeApp, signIn} = await import('@/state/queries/testing')
const ListCard = await import('./ListCard')
const {countedDescription, editableDescription, writeDescription} = await import(
  '@/state/lists/describe'
)

const {amina, hugo} = sandbox.accounts

// Links need a host to work with. This one goes nowhere, and takes every path for the 'Profile'
// route.
linkHost.fill(() => ({
  useNavigation: () => ({dispatch() {}, navigate() {}, getState: () => undefined}),
  useOpenLink: () => async () => {},
  useLinkWarning: () => () => {},
  matchPath: path => ['Profile', {path}],
  isAtTabRoot: () => false,
  emitSoftReset() {},
}))

beforeEach(async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
})
// The tree is unmounted first, so nothing is still drawn when the app behind it closes.
afterEach(() => {
  cleanup()
  closeApp()
})
afterAll(() => sandbox.close())

/**
 * Only the fields the tests need, hence the cast. What is given in more comes last and wins over
 * the defaults; the uri ends in 3kabc, which the links below must end in as well.
 */
const listOf = (creator: {did: string; handle: string}, more: Partial<ListView> = {}) => {
  const uri = `at://${creator.did}/app.zudi.graph.list/3kabc`
  return {uri, cid: '', name: 'Walkers', indexedAt: '', creator, ...more} as ListView
}
/**
 * The label is set on the uri of the list, not on its creator, and comes from the labeler named in
 * the sandbox's settings.
 */
const warned = (creator: typeof amina) => {
  const {uri} = listOf(creator)
  const labels = [mockLabel({src: sandbox.settings.MIRVAK_LABELER_DID, uri, val: '!warn'})]
  return listOf(creator, {labels, purpose: ListCard.CURATE_LIST})
}

test('a list whose owner has no valid handle opens by the DID', () => {
  const href = (handle: string) =>
    ListCard.createProfileListHref({list: listOf({did: hugo.did, handle})})
  expect(href('hugo.zudi.test')).toBe('/profile/hugo.zudi.test/lists/3kabc')
  // 'handle.invalid' is what the AT Protocol puts in place of a handle that does not check out, so
  // it must count as none.
  for (const none of ['', 'handle.invalid']) {
    expect(href(none)).toBe(`/profile/${hugo.did}/lists/3kabc`)
  }
})

// All three cards are seen by amina: a warned list of hugo, a warned one of her own, and a
// moderation list of hugo.
test('moderation covers the names of lists, but never that of an own one', async () => {
  const moderation = {...listOf(hugo), name: 'Spam', purpose: ListCard.MOD_LIST}
  render(
    <App>
      <ListCard.Default view={warned(hugo)} />
      <ListCard.Default view={{...warned(amina), name: 'My own'}} showPinButton />
      <ListCard.Default view={moderation} showPinButton />
    </App>,
  )
  await signIn(amina)
  // Waiting for this text comes first. Looking for the missing name at once could pass merely
  // because nothing had loaded yet.
  await screen.findByText('Hidden list', {}, {timeout: 5000})
  expect(screen.queryByText('Walkers')).toBeNull()
  screen.getByText('My own')
  // Two cards ask for a pin button, but the moderation list gets none.
  expect(screen.getAllByLabelText(/^Pin /).map(({ariaLabel}) => ariaLabel)).toEqual(['Pin My own'])
  // There is a reason to read, and nothing to take off.
  expect(screen.queryByText('Show')).toBeNull()
})

test('a link survives two edits, and nobody is mentioned by a name that nobody has', async () => {
  const url = 'https://www.example.com/a/long/way/to/the/very/end'
  const resolver = {
    // Knows a single handle and fails for all others, as a server would for a name nobody has.
    async resolveHandle({handle}: {handle: string}) {
      if (handle !== hugo.handle) throw new XrpcError(400, 'InvalidRequest', 'Nobody')
      return {data: {did: hugo.did}}
    },
  }
  const typed = `With @${hugo.handle} and @nobody.example.com, see ${url}`
  const first = await writeDescription(typed, resolver)
  // The stored text holds a shortened link, and countedDescription must arrive at that same text
  // without a resolver. The full address has to come back for editing.
  expect(first.description).not.toContain(url)
  expect(first.description).toBe(countedDescription(typed))
  expect(editableDescription(first)).toBe(typed)
  const features = first.descriptionFacets?.map(({features: [feature]}) => feature)
  // Arrays must match in length here, so a facet for the unknown name would fail the test.
  expect(features).toMatchObject([{did: hugo.did}, {uri: url}])
  // Writing the editable text again must change nothing, or a link would get worse with each edit.
  expect(await writeDescription(editableDescription(first), resolver)).toEqual(first)
  expect(await writeDescription('  ', resolver)).toEqual({})
})
