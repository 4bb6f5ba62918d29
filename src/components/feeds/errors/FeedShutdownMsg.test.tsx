/*
 * Checks the notice of an ended feed against a sandbox server: first with a write that fails, then
 * with one that goes through. A small probe component inside the providers hands the session api,
 * the agent and the selected feed out to the test. The settings must be on globalThis before the
 * app's modules are imported.
 */
import {act, cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// A copy with IS_DEV turned off; the sandbox's own settings object stays unchanged.
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, IS_DEV: false}

/**
 * The mock below is lifted above ordinary constants, so its spy has to be created in vi.hoisted to
 * exist by then.
 */
const show = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/toasts', () => ({show}))

const persisted = await import('@/state/persisted')
const session = await import('@/state/session')
const {QueryProvider} = await import('@/state/queries/QueryProvider')
const {queryClient} = await import('@/state/queries/client')
const {default: I18nProvider} = await import('@/state/language/provider')
const {useSelectedFeed} = await import('@/state/feeds/selected-feed/selected-feed')
const {FeedShutdownMsg} = await import('./FeedShutdownMsg')
const {addSavedFeeds} = await import('@/atproto/preferences/change')

const gone = 'at://did:web:x.test/app.zudi.feed.generator/gone'
/**
 * A feed descriptor joins kind and address with a bar, and this is the form in which the selection
 * is compared.
 */
const discover = `feedgen|${sandbox.settings.DISCOVER_FEED_URI}`

let api: ReturnType<typeof session.useSessionApi>
let agent: ReturnType<typeof session.useAgent>
let selected: string | null

/**
 * Writes the hook results to the variables above at each render, so the test reads the latest
 * ones.
 */
function Probe() {
  api = session.useSessionApi()
  agent = session.useAgent()
  selected = useSelectedFeed()
  return null
}

/**
 * Asks through the agent and not the query cache, so a stale cache can't make the checks pass.
 */
const savedFeeds = async () => (await agent.getPreferences()).savedFeeds.map(({value}) => value)

afterEach(cleanup)
afterAll(() => sandbox.close())

test('a feed that is no longer run is replaced with Discover, or stays when that fails', async () => {
  await persisted.init()
  render(
    <session.Provider>
      <QueryProvider>
        <I18nProvider>
          <Probe />
          <FeedShutdownMsg feedUri={gone} />
        </I18nProvider>
      </QueryProvider>
    </session.Provider>,
  )
  const {handle: identifier, password} = sandbox.accounts.amina
  const service = String(sandbox.settings.MIRVAK_SERVICE)
  await act(() => api.login({service, identifier, password, authFactorToken: ''}, 'LoginForm'))
  await act(async () => {
    // This write goes past the app's mutations, so the queries have to be invalidated before the
    // notice can find the entry.
    await agent.updatePreferences(addSavedFeeds([{type: 'feed', value: gone, pinned: true}]))
    await queryClient.invalidateQueries()
  })

  const press = () => fireEvent.click(screen.getByRole('button', {name: 'Replace with Discover'}))
  // Has to be set before the press. It spoils a single request, which is why the second press
  // below succeeds.
  sandbox.faults.next('app.zudi.actor.putPreferences', {status: 500})
  press()
  await waitFor(() => expect(show).toHaveBeenCalledOnce())
  expect(show.mock.calls[0][1]).toEqual({type: 'warning'})
  // After the failure nothing has moved: no feed is selected and the old one is still saved.
  expect([selected, (await savedFeeds()).includes(gone)]).toEqual([null, true])

  press()
  await waitFor(() => expect(selected).toBe(discover))
  expect(await savedFeeds()).not.toContain(gone)
})
