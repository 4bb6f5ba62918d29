/*
 * Tests three pieces of the web shell: the tabs for the feeds of Home, the mention a new post
 * starts with, and the sign-in offer in the top bar. Route, session and navigation are replaced by
 * one shared object, which the tests change between renders and which records where the app was
 * sent.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactElement} from 'react'
import {Text} from 'react-native'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import type {IconProps} from '@/components/icons/template'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {findMention} from './ComposeBtn'
import {HomeTabItem} from './nav-items'
import {TopRightBar} from './TopRightBar'

/**
 * Vitest lifts vi.mock above the imports, so what the factories use has to be lifted with them.
 * Values set here outlast a test, as nothing puts them back.
 */
const app = vi.hoisted(() => ({route: 'Home', hasSession: false, opened: [] as unknown[]}))
vi.mock('./current-route', () => ({useCurrentRoute: () => ({name: app.route})}))
vi.mock('@/state/session', () => ({useSession: () => app}))
vi.mock('@/state/shell/navigation/ref', async load => ({
  ...(await load<object>()),
  navigate: (...to: unknown[]) => app.opened.push(to),
}))

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
afterEach(cleanup)

const show = (view: ReactElement) => render(<I18nProvider i18n={i18n}>{view}</I18nProvider>)

test('a feed of Home is chosen first, and starts over when it is shown already', () => {
  const reset = vi.fn()
  const stop = listenSoftReset(reset)
  const icon = (<Text />) as ReactElement<IconProps>
  const feeds = () => (
    <>
      {['a', 'b'].map(feed => (
        <HomeTabItem key={feed} label={feed} feedDescriptor={feed} icon={icon} iconFilled={icon} />
      ))}
    </>
  )
  show(feeds())
  const press = (feed: string) => {
    fireEvent.click(screen.getByLabelText(feed))
    return reset.mock.calls.length
  }
  // The numbers are the resets counted after each press: choosing a gives 0, a again 1, choosing b
  // leaves 1, and b again makes 2.
  expect([press('a'), press('a'), press('b'), press('b')]).toEqual([0, 1, 1, 2])
  expect(app.opened).toEqual([])

  // Without this the first pair of tabs would still be on the page, and a label would match two
  // elements.
  cleanup()
  app.route = 'Profile'
  show(feeds())
  // The count goes on from the 2 above: away from Home a press navigates and resets nothing.
  expect(press('a')).toBe(2)
  expect(app.opened).toEqual([['HomeTab', {screen: 'Home'}]])
  stop()
})

const names: Record<string, string> = {'did:plc:me': 'me.test', 'did:plc:lea': 'lea.test'}
const agent = {
  getProfile: async ({actor}: {actor: string}) => {
    // An unknown actor fails as a request would; findMention has to turn that into no mention, as
    // did:plc:gone shows.
    if (!names[actor]) throw new Error('Profile not found')
    return {data: {handle: names[actor]}}
  },
} as unknown as Agent

test.each([
  ['Home', 'lea.test', undefined],
  ['Profile', 'lea.test', 'lea.test'],
  ['Profile', 'did:plc:lea', 'lea.test'],
  ['Profile', 'did:plc:me', undefined],
  ['Profile', 'did:plc:gone', undefined],
  ['Profile', 'handle.invalid', undefined],
])('a post written on %s of %s mentions %s', async (name, who, mention) => {
  // The second argument is the writer's own handle. So did:plc:me, which the agent resolves to
  // me.test, gives no mention, while did:plc:lea gives lea.test.
  expect(await findMention({name, params: {name: who}}, 'me.test', agent)).toBe(mention)
})

test('only guests are offered the sign-in', () => {
  show(<TopRightBar />)
  screen.getByText('Sign in')
  cleanup()
  // The mocked useSession returns this very object, so the new render sees the change. The guest
  // has to come first, as hasSession stays true from here on.
  app.hasSession = true
  show(<TopRightBar />)
  expect(screen.queryByText('Sign in')).toBeNull()
})
