import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {NavigationContainer} from '@react-navigation/native'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {SafeAreaProvider} from '@/platform/safe-area'
import {activeLive} from '@/state/live/active'
import {NO_LIVE} from '@/state/live/session/types'
import {SpaceHost} from '../talks/SpaceHost'
import {OwnLive} from './OwnLive'

const room = vi.hoisted(() => ({isIll: true}))
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('@/state/people/queries/profile/query', () => ({useProfileQuery: () => ({})}))
vi.mock('@/state/live/useShutOut', () => ({useShutOut() {}}))
vi.mock('./RoomOverApp', () => ({
  RoomOverApp() {
    if (room.isIll) throw new Error('The room is ill')
    return 'The room'
  },
}))
vi.mock('@/screens/live/LiveRoom', () => ({LiveRoom: () => null}))
vi.mock('../talks/SpaceRoom', () => ({SpaceRoom: () => null}))
vi.mock('../talks/doors', () => ({leaveTalk() {}}))
vi.mock('@/screens/live/guests/GuestRoad', () => ({GuestRoad: () => null}))
vi.mock('@/logger', async load => ({...(await load<object>()), logger: {error() {}, warn() {}}}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  act(() => activeLive.set(NO_LIVE))
})

test.each([
  ['a live of one’s own', undefined, OwnLive],
  ['a talk', 'space', SpaceHost],
] as const)(
  '%s whose room fails to draw can be ended, and its room tried anew',
  (_, kind, Host) => {
    room.isIll = true
    const live = {
      phase: 'live',
      role: 'host',
      kind,
      streamId: 's',
      hostDid: 'did:plc:a',
      nth: 1,
    } as const
    activeLive.set({...NO_LIVE, ...live, title: 'Bowls'})
    render(
      <QueryClientProvider client={new QueryClient()}>
        <I18nProvider i18n={i18n}>
          <SafeAreaProvider>
            <NavigationContainer>
              <Host />
            </NavigationContainer>
          </SafeAreaProvider>
        </I18nProvider>
      </QueryClientProvider>,
    )
    expect(activeLive.get().isMinimized).toBe(true)
    screen.getByTestId('spacePlayerClose')
    room.isIll = false
    fireEvent.click(screen.getByTestId('spacePlayerOpen'))
    expect(activeLive.get().isMinimized).toBe(false)
    screen.getByText('The room')

    // The next one begins with a whole room, also where its host is the same.
    room.isIll = true
    act(() => activeLive.set(now => ({...now, title: 'Jugs'})))
    expect(activeLive.get().isMinimized).toBe(true)
    act(() => activeLive.set(NO_LIVE))
    room.isIll = false
    act(() => activeLive.set({...NO_LIVE, ...live, nth: 2, title: 'Plates'}))
    screen.getByText('The room')
  },
)
