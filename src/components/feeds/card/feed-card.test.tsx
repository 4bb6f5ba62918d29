/*
 * Renders feed cards against a sandbox server and checks the save button, the card's own link and
 * the live badge. The order of the setup matters: the server starts, its settings go onto
 * globalThis, and only then are the app's modules imported. The link host is filled with a spy in
 * place of real navigation. Each test starts with no accounts stored and signs in itself if it
 * needs to.
 */
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ListView} from '@/atproto/lexicon/graph'
import {startSandbox} from '../../../../sandbox/server'
import {HANDS_FEED} from '../../../../sandbox/world/identities'

// The native image and gradient are replaced with components that draw nothing; vitest lifts these
// calls above the imports.
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))

/**
 * Port 0 leaves the choice of a free port to the system, so no fixed one can be taken already.
 */
const sandbox = await startSandbox({port: 0})
// The modules below are imported dynamically for this line's sake: static imports would be
// evaluated before the assignment.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {linkHost} = await import('@/components/Link/host')
const persisted = await import('@/state/persisted')
const {queryClient} = await import('@/state/queries/client')
const {liveEventsQueryKey} = await import('@/state/home/queries/explore/live-events')
const {usePreferencesQuery} = await import('@/state/queries/preferences/query')
const {App, closeApp, signIn} = await import('@/state/queries/testing')
const FeedCard = await import('./FeedCard')

const {amina} = sandbox.accounts
const opened = vi.fn()
// dispatch and navigate report to the same spy, so a card counts as opened whichever of them it
// uses.
linkHost.fill(() => ({
  useNavigation: () => ({dispatch: opened, navigate: opened, getState: () => undefined}),
  useOpenLink: () => async () => {},
  useLinkWarning: () => () => {},
  matchPath: path => ['ProfileFeed', {path}],
  isAtTabRoot: () => false,
  emitSoftReset() {},
}))

beforeEach(async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
})
afterEach(() => {
  closeApp()
  cleanup()
})
afterAll(() => sandbox.close())

/**
 * Only the last segment differs from HANDS_FEED: a trailing hands becomes tables, and the $ keeps
 * the pattern off the rest of the address.
 */
const feed: GeneratorView = {
  uri: HANDS_FEED.replace(/hands$/, 'tables'),
  cid: 'cid',
  did: 'did:web:feeds.test',
  creator: {did: amina.did, handle: amina.handle},
  displayName: 'Eat',
  indexedAt: '',
}
const list: ListView = {
  uri: `at://${amina.did}/app.zudi.graph.list/cooks`,
  cid: 'cid',
  creator: feed.creator,
  indexedAt: '',
  name: 'Cooks',
  purpose: 'app.zudi.graph.defs#curatelist',
}

/** What is saved, by address. */
function Saved() {
  // Falls back to an empty list until the preferences have loaded.
  const feeds = usePreferencesQuery().data?.savedFeeds ?? []
  return feeds.map(({id, type, value, pinned}) => (
    <i key={id}>{`${type} ${value} ${pinned ? 'pinned' : 'saved'}`}</i>
  ))
}

test('a press on the pin, however quick, saves the feed once and leaves it closed', async () => {
  render(
    <App>
      <Saved />
      <FeedCard.Default view={feed} />
      <FeedCard.SaveButton view={list} />
    </App>,
  )
  // Signed out, neither the card nor the lone button offers anything to press.
  expect(screen.queryByRole('button')).toBeNull()
  await act(() => signIn(amina))
  const pin = await screen.findByRole('button', {name: 'Pin Eat'})
  // No await stands between the two clicks, so the second comes before the first write can have
  // finished.
  fireEvent.click(pin)
  fireEvent.click(pin)
  await screen.findByRole('button', {name: 'Remove Eat from your feeds'})
  // Two entries would fail the length check, and the unused spy shows that neither click reached
  // the card.
  expect(screen.getAllByText(`feed ${feed.uri} pinned`)).toHaveLength(1)
  expect(opened).not.toHaveBeenCalled()

  // This button has no pin, so its entry is written with pinned false and Saved prints it as
  // saved.
  fireEvent.click(screen.getByRole('button', {name: 'Save Cooks'}))
  await waitFor(() => screen.getByText(`list ${list.uri} saved`))
  // The card itself must still open, exactly once, after all the presses it was kept from.
  fireEvent.click(screen.getByRole('link', {name: 'Eat'}))
  expect(opened).toHaveBeenCalledOnce()
})

test('the feed of an event that is on now says so, and no other', async () => {
  render(
    <App>
      <FeedCard.TitleAndByline title="Match" uri="at://match" />
      <FeedCard.TitleAndByline title="Tea" uri="at://tea" />
    </App>,
  )
  expect(screen.queryByText('Live now')).toBeNull()
  const hour = (away: number) => new Date(Date.now() + away * 3600_000).toISOString()
  const event = (feed: string, from: number, to: number) => {
    return {id: feed, feed, title: feed, startsAt: hour(from), endsAt: hour(to)}
  }
  // The match began an hour ago and ends in an hour, so it is on; the tea runs from one to two
  // hours ahead, so it is not.
  const events = [event('at://match', -1, 1), event('at://tea', 1, 2)]
  // Puts the events straight into the query cache. void drops the returned value, so act gets a
  // plain synchronous callback.
  act(() => void queryClient.setQueryData(liveEventsQueryKey, events))
  await waitFor(() => expect(screen.getAllByText('Live now')).toHaveLength(1))
})
