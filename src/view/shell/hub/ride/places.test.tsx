/*
 * Mounts the places step of a ride against a local sandbox server and checks that a booking asked
 * for again keeps the chosen time. Static imports run before any other statement, so the app's own
 * modules come in by dynamic import, after the sandbox's settings are on the global object. The
 * flow is shared: the test fills it, the page draws from it, and the step it reaches tells the
 * outcome.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterAll, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../../sandbox/http/backend'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {createRideFlow} = await import('@/state/ride/flow')
const {HubPageProvider} = await import('@/state/shell/hub/page')
const {PlacesStep} = await import('./PlacesStep')

const RABAT = {lat: 34.02, lng: -6.83}
const {did} = sandbox.accounts.amina

const flow = createRideFlow({
  ...{haptic: vi.fn(), expand: vi.fn(), leave: vi.fn(), note: vi.fn(), finish: vi.fn()},
  ...{money: String, time: String, onStands: vi.fn()},
})

// The page goes first, then the flow it listens to, and the server last. Its result is returned so
// that the runner can wait for it.
afterAll(() => {
  cleanup()
  flow.close()
  return sandbox.close()
})

/**
 * Draws nothing once the flow has left the step 'to', as it does after a booking.
 */
function Page() {
  const ride = flow.useValue()
  return ride.step === 'to' ? <PlacesStep flow={flow} ride={ride} centre={RABAT} /> : null
}

test('a booking that failed is repeated for the time that was chosen, and not for now', async () => {
  getMirvakApiClient().setAuth(did, backendToken(did))
  flow.set({
    pickup: {label: 'Rue Souika', ...RABAT, from: 'saved'},
    drop: {label: 'Agdal', lat: 34.001, lng: -6.857, from: 'saved'},
    step: 'to',
  })
  const page = {depth: 0, isTop: true, back: vi.fn(), push: vi.fn(), setBackOverride: vi.fn()}
  render(
    <I18nProvider i18n={i18n}>
      <HubPageProvider value={page}>
        <Page />
      </HubPageProvider>
    </I18nProvider>,
  )
  const ask = () => fireEvent.click(screen.getByTestId('hubRideAsk'))
  // The last choice is a later time, so the request has to end as 'scheduled'.
  fireEvent.click(screen.getAllByRole('radio').at(-1)!)
  sandbox.faults.next('*/rides/requests', {lose: true, times: 2})
  ask()
  await screen.findByText(/^Check your connection/)
  ask()
  await expect.poll(() => flow.get().step).toBe('scheduled')
  // A list of one also shows that asking twice left no second request.
  expect(sandbox.road.requests.map(({status}) => status)).toEqual(['scheduled'])
})
