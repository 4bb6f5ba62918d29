import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const phone = vi.hoisted(() => ({isAgent: true}))
vi.mock('@/state/distribution/gate', () => ({cachedIsAgent: () => phone.isAgent}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp} = await import('@/state/queries/testing')
const {writeOutbox} = await import('@/lib/distribution/api/kept')
const {useWhatIsLost} = await import('./useWhatIsLost')

afterEach(closeApp)
afterAll(() => sandbox.close())

test.each([true, false])(
  'what waits for the register is told to those who have one: %s',
  async isAgent => {
    phone.isAgent = isAgent
    const {hicham} = sandbox.accounts
    const event = {
      personId: 'one',
      clientEventId: 'first',
      kind: 'confirm',
      occurredAt: '',
    } as const
    writeOutbox(hicham.did, {waiting: [{kind: 'confirmPerson', id: 'first', payload: event}]})
    const app = await openApp(hicham, useWhatIsLost)
    expect(app.now()?.includes('Distribution') ?? false).toBe(isAgent)
  },
)
