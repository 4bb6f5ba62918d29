import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {useStore} from '@/base/store'
import {preview} from '@/platform/preview'
import {backendToken} from '../../../sandbox/http/backend'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {createRideFlow} = await import('@/state/rides/flow')
const {HubPageProvider} = await import('@/state/shell/hub/page')
const {PlacesStep} = await import('./PlacesStep')
const {WayRows} = await import('./steps')

const RABAT = {lat: 34.02, lng: -6.83}
const {did} = sandbox.accounts.amina

const flow = createRideFlow({
  haptic: vi.fn(),
  expand: vi.fn(),
  leave: vi.fn(),
  note: vi.fn(),
  finish: vi.fn(),
  money: String,
  time: String,
  onStands: vi.fn(),
  onFailed: vi.fn(),
  isBlocked: () => false,
})

afterEach(cleanup)
afterAll(() => {
  flow.close()
  return sandbox.close()
})

function Page() {
  const ride = useStore(flow)
  return ride.step === 'to' ? <PlacesStep flow={flow} ride={ride} centre={RABAT} /> : null
}

const ask = () => fireEvent.click(screen.getByTestId('hubRideAsk'))

/** Opens the step with both places, and chooses one of the times. */
function choose(time: number, from: 'saved' | 'device' = 'saved') {
  getMirvakApiClient().setAuth(did, backendToken(did))
  flow.set({
    pickup: {label: 'Rue Souika', ...RABAT, from},
    drop: {label: 'Agdal', lat: 34.001, lng: -6.857, from: 'saved'},
    step: 'to',
    isEditing: false,
    scheduledFor: undefined,
  })
  const page = {depth: 0, isTop: true, back: vi.fn(), push: vi.fn(), setBackOverride: vi.fn()}
  render(
    <QueryClientProvider client={new QueryClient()}>
      <I18nProvider i18n={i18n}>
        <HubPageProvider value={page}>
          <Page />
        </HubPageProvider>
      </I18nProvider>
    </QueryClientProvider>,
  )
  fireEvent.click(screen.getAllByRole('radio').at(time)!)
}

test('a booking that failed is repeated for the time that was chosen, and not for now', async () => {
  choose(-1)
  sandbox.faults.next('*/rides/requests', {lose: true, times: 2})
  ask()
  await screen.findByText(/^Check your connection/)
  ask()
  await expect.poll(() => flow.get().step).toBe('scheduled')
  expect(sandbox.road.requests.map(({status}) => status)).toEqual(['scheduled'])
})

test('who books for later reads that the driver comes to where they are now, and can choose another place', () => {
  choose(0, 'device')
  expect(screen.queryByText(/where you are now/)).toBeNull()
  fireEvent.click(screen.getAllByRole('radio').at(1)!)
  screen.getByText(/where you are now/)
  fireEvent.click(screen.getByText('Choose another place'))
  expect(flow.get()).toMatchObject({step: 'from', isEditing: true})
  cleanup()
  choose(1)
  expect(screen.queryByText(/where you are now/)).toBeNull()
})

test('who has booked a ride sees on the map where it begins', () => {
  const pickup = {label: 'The place on the map', isUnnamed: true, ...RABAT, from: 'device'} as const
  render(
    <QueryClientProvider client={new QueryClient()}>
      <I18nProvider i18n={i18n}>
        <WayRows pickup={pickup} isBooked />
      </I18nProvider>
    </QueryClientProvider>,
  )
  fireEvent.click(screen.getByTestId('hubStepDone'))
  expect(preview.opened.at(-1)).toContain('34.02,-6.83')
})

test('a time that has passed on the open page is now', async () => {
  choose(1)
  const inAnHour = Date.now() + 3600_000
  const clock = vi.spyOn(Date, 'now').mockReturnValue(inAnHour)
  ask()
  clock.mockRestore()
  await expect.poll(() => sandbox.road.requests.at(-1)?.status).toBe('open')
})

test.each([
  ['JP', true],
  ['US', false],
  [undefined, false],
])('who books a car in %s reads by whose clocks: %s', async (isoCountryCode, isTold) => {
  preview.place = {latitude: 34.02, longitude: -6.83, isoCountryCode}
  choose(1)
  const note = () => screen.queryByText(/^Local time in /)
  if (isTold) return void (await screen.findByText(/^Local time in /))
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(note()).toBeNull()
})
