/*
 * Tests follow buttons and person rows against a sandbox server, with real sign-in and real
 * requests. Each test draws its view through draw, presses buttons, and then compares three
 * records: the button texts on screen, the toasts, and the writes that reached the server. Those
 * records are emptied before each test, so the counts start at zero. The last test is a table of
 * profiles and what their cards may show.
 */
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {Profiler, type ReactNode} from 'react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {ActorViewerState, ProfileView} from '@/atproto/lexicon/actor'
import {startSandbox} from '../../../sandbox/server'

// Vitest hoists these mocks above the imports, so the native image modules are not loaded.
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))

/**
 * Port 0 lets the system pick a free port, so runs side by side do not collide.
 */
const sandbox = await startSandbox({port: 0})
// Must be set before the imports below, so that a module reading the settings while it loads finds
// the sandbox's.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Imported dynamically because static imports are hoisted and would run before the settings are in
 * place.
 */
const {timeout} = await import('@/lib/async/wait')
const {mockLabel} = await import('@/atproto/moderation/mock')
const {linkHost} = await import('@/components/Link/host')
const Toast = await import('@/state/shell/toasts')
const persisted = await import('@/state/persisted')
const {useModerationOpts} = await import('@/state/moderation/options')
const {App, closeApp, signIn} = await import('@/state/queries/testing')
const {currentAccount} = await import('@/state/session/current-account')
const ProfileCard = await import('./ProfileCard')
const {PersonRow} = await import('./PersonRow')

const {amina, hugo} = sandbox.accounts
/**
 * A spy without a replacement: toasts are still shown, and their number can be checked.
 */
const toasts = vi.spyOn(Toast.api, 'custom')
const opened: string[] = []

// Stands in for the app's navigation. Both dispatch and navigate add to opened, so an empty array
// means that no press navigated through either of them.
linkHost.fill(() => ({
  useNavigation: () => ({
    dispatch: action => void opened.push(JSON.stringify(action.payload)),
    navigate: name => void opened.push(name),
    getState: () => undefined,
  }),
  useOpenLink: () => async () => {},
  useLinkWarning: () => () => {},
  matchPath: path => ['Profile', {path}],
  isAtTabRoot: () => false,
  emitSoftReset() {},
}))

/**
 * The default also replaces an explicit undefined, so person(undefined) still has an empty viewer.
 * A profile without a viewer has to be made by spreading, as one row of the table below does.
 */
const person = (viewer: ActorViewerState | undefined = {}, more: Partial<ProfileView> = {}) => ({
  did: hugo.did,
  handle: 'Hugo.zudi.test',
  displayName: 'Hugo',
  description: 'Soup, see www.example.com',
  viewer,
  ...more,
})

/** As whoever looks: nobody without an account. */
async function draw(view: ReactNode, as?: typeof amina) {
  // The app is drawn before signing in, and the helper returns once the current account is the
  // wanted one. For a guest the check passes at once.
  render(<App>{view}</App>)
  if (as) await signIn(as)
  await waitFor(() => {
    if (as && currentAccount.get()?.did !== as.did) throw new Error('Not signed in yet')
  })
}

/**
 * Not cleared in beforeEach. Only the first test draws it, so its count holds there.
 */
const onFollow = vi.fn()

/** A button in a row that opens the profile. */
function ButtonInLink({profile}: {profile: ProfileView}) {
  // Nothing is drawn until the moderation options exist, so tests must wait for the button.
  const moderationOpts = useModerationOpts()
  return (
    moderationOpts && (
      <ProfileCard.Link profile={profile}>
        <ProfileCard.FollowButton
          profile={profile}
          moderationOpts={moderationOpts}
          onFollow={onFollow}
        />
      </ProfileCard.Link>
    )
  )
}

/**
 * Keeps only the creating and deleting of records, so reads and sign-in do not affect the counts.
 */
const writes = () =>
  sandbox.requests.filter(({path}) => /(create|delete)Record$/.test(path)).map(({path}) => path)
/**
 * In document order. The queryAll form gives an empty array when there is no button, which the
 * table relies on for cards without one.
 */
const buttons = () => screen.queryAllByTestId('followBtn').map(({textContent}) => textContent)

beforeEach(async () => {
  await persisted.init()
  // Forgets accounts signed in by an earlier test, so a guest is really a guest.
  await persisted.write('session', {accounts: []})
  toasts.mockClear()
  opened.length = 0
  sandbox.requests.length = 0
})
afterEach(() => {
  // Drops a fault that was set but not used, which would otherwise hit the next test.
  sandbox.faults.clear()
  closeApp()
  cleanup()
})
afterAll(() => sandbox.close())

test('three quick presses follow once, in every row of the account, and open no profile', async () => {
  await draw(
    <>
      <ButtonInLink profile={person({followedBy: 'at://f'})} />
      <PersonRow profile={person({followedBy: 'at://f'})} />
    </>,
    amina,
  )
  await waitFor(() => expect(buttons()).toEqual(['Follow back', 'Follow back']))
  // The text changes inside act, before any answer: Following, Follow back, Following for presses
  // 0, 1 and 2. The set has one member only if both rows agree.
  for (let press = 0; press < 3; press++) {
    act(() => void fireEvent.click(screen.getAllByTestId('followBtn')[0]))
    expect(new Set(buttons())).toEqual(new Set([press % 2 ? 'Follow back' : 'Following']))
  }
  await waitFor(() => expect(onFollow).toHaveBeenCalledTimes(1))
  expect(buttons()).toEqual(['Following', 'Following'])
  // Three presses end where one would have, so just one write and one toast may result.
  expect(writes()).toHaveLength(1)
  expect(toasts).toHaveBeenCalledTimes(1)
  expect(opened).toEqual([])

  // Pressed in the other row, to show that it can undo a follow made in the first. This adds one
  // write and one toast and leaves onFollow at a single call.
  act(() => void fireEvent.click(screen.getAllByTestId('followBtn')[1]))
  await waitFor(() => expect(writes()).toHaveLength(2))
  await waitFor(() => expect(toasts).toHaveBeenCalledTimes(2))
  expect(onFollow).toHaveBeenCalledTimes(1)
})

test('a refused follow is taken back in every row, with one line', async () => {
  await draw(
    <>
      <PersonRow profile={person()} />
      <PersonRow profile={person()} />
    </>,
    amina,
  )
  await waitFor(() => expect(buttons()).toEqual(['Follow', 'Follow']))
  // Set after sign-in and just before the press, so the follow is the request it meets.
  sandbox.faults.next('com.atproto.repo.createRecord', {status: 500})
  act(() => void fireEvent.click(screen.getAllByTestId('followBtn')[0]))
  // Checked without waiting: both rows show the follow before the server has refused it.
  expect(buttons()).toEqual(['Following', 'Following'])
  await waitFor(() => expect(buttons()).toEqual(['Follow', 'Follow']))
  expect(toasts).toHaveBeenCalledTimes(1)
})

test('a follow of which only the answer was lost stands, and goes with one press', async () => {
  await draw(<PersonRow profile={person()} />, amina)
  await waitFor(() => expect(buttons()).toEqual(['Follow']))
  // The server gets the request but the answer does not arrive, so the client cannot tell at once
  // whether the follow exists.
  sandbox.faults.next('com.atproto.repo.createRecord', {lose: true})
  act(() => void fireEvent.click(screen.getByTestId('followBtn')))
  await waitFor(() => expect(toasts).toHaveBeenCalledTimes(1))
  expect(buttons()).toEqual(['Following'])
  act(() => void fireEvent.click(screen.getByTestId('followBtn')))
  await waitFor(() => expect(toasts).toHaveBeenCalledTimes(2))
  // One create shows that the lost answer did not lead to a second follow. The delete shows that
  // the app knew which record to remove.
  expect(writes().map(path => path.split('.').at(-1))).toEqual(['createRecord', 'deleteRecord'])
})

test('a follow among a hundred people redraws their rows alone', async () => {
  // Collects the ids of the rows that React renders, as each Profiler reports its own.
  const drawn = new Set<string>()
  await draw(
    Array.from({length: 100}, (_, n) => (
      <Profiler key={n} id={`${n}`} onRender={id => void drawn.add(id)}>
        <PersonRow profile={person({}, {did: n === 7 ? hugo.did : `did:plc:${n}`})} />
      </Profiler>
    )),
    amina,
  )
  await waitFor(() => expect(buttons()).toHaveLength(100))
  // The last of the account's settings may still come.
  await vi.waitFor(
    async () => {
      // Waits for quiet: each try empties the set and passes only if 200 ms go by without a
      // render. Renders left over from signing in would otherwise be blamed on the follow.
      drawn.clear()
      await timeout(200)
      expect(drawn.size).toBe(0)
    },
    {timeout: 10_000},
  )
  act(() => void fireEvent.click(screen.getAllByTestId('followBtn')[7]))
  await waitFor(() => expect(toasts).toHaveBeenCalled())
  // Row 7 is the one that carries hugo's did. Any other id here means that a row listens to more
  // than its own account.
  expect([...drawn]).toEqual(['7'])
})

/**
 * Puts a label on hugo's account, with the sandbox's labeler as its source.
 */
const label = (val: string) => [
  mockLabel({val, uri: hugo.did, src: String(sandbox.settings.MIRVAK_LABELER_DID)}),
]

test.each([
  ['a guest', undefined, person(), {follow: false, words: ['Hugo', 'Soup']}],
  ['oneself', amina, person({}, {did: amina.did}), {follow: false, words: ['Hugo', 'Soup']}],
  ['a view without relations', amina, {...person(), viewer: undefined}, {follow: false}],
  ['who blocks', amina, person({blockedBy: true}), {follow: false, words: ['Hugo'], no: ['Soup']}],
  [
    'whom a list blocks',
    amina,
    person({blockingByList: {uri: 'at://l/l/l', cid: '', name: 'Loud', purpose: ''}}),
    {follow: false, words: ['Hugo'], no: ['Soup']},
  ],
  ['a hidden name', amina, person({}, {labels: label('!hide')}), {words: ['@hugo'], no: ['Hugo']}],
  [
    'no name and no handle',
    amina,
    person({}, {displayName: '', handle: 'handle.invalid'}),
    {words: ['⚠Invalid Handle⚠Invalid Handle']},
  ],
])('a card of %s', async (_, as, profile, {follow = true, words = [], no = []}: Expected) => {
  // The card's test id uses the handle as given, capital included.
  await draw(<PersonRow profile={profile} />, as)
  const card = await screen.findByTestId(`person-${profile.handle}`)
  await waitFor(() => expect(buttons()).toHaveLength(follow ? 1 : 0))
  // Removes the invisible direction marks around names and handles, which would otherwise break up
  // the expected words.
  const text = card.textContent!.replace(/[\u2066-\u2069\u202a-\u202e]/g, '')
  for (const word of words) expect(text).toContain(word)
  for (const word of no) expect(text).not.toContain(word)
  // What is read aloud says of them what the row shows.
  expect(card.ariaLabel?.includes('Soup')).toBe(text.includes('Soup'))
})

/**
 * What is left out falls back to a visible follow button and no demands on the text. The
 * comparison is case-sensitive.
 */
interface Expected {
  follow?: boolean
  words?: string[]
  no?: string[]
}
