/*
 * Drives fresh `MetricsClient` instances with a faked app state and reads from the sandbox's
 * recorded requests how many events each batch held.
 */
import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {type Sandbox, startSandbox} from '../../../sandbox/server'

let sandbox: Sandbox
let MetricsClient: typeof import('./metrics').MetricsClient
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  // The settings must be there before the module loads, hence the import inside the hook: without
  // a host `track` drops its events.
  globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
  ;({MetricsClient} = await import('./metrics'))
})
afterAll(() => sandbox.close())
beforeEach(() => {
  sandbox.requests.length = 0
  preview.appState.set('active')
})

/** How many events each batch held that reached the service. */
const batches = () =>
  sandbox.requests
    .filter(({path}) => path === '/t')
    .map(({body}) => (body as {events: unknown[]}).events.length)
const settled = (count: number) => vi.waitFor(() => expect(batches()).toHaveLength(count))

function record(client: InstanceType<typeof MetricsClient>, count: number) {
  for (let i = 0; i < count; i++) client.track('post:like', {i})
}

test('a hundred events wait, one more sends them all', async () => {
  const client = new MetricsClient()
  record(client, 100)
  expect(client.queue).toHaveLength(100)
  record(client, 1)
  // `flush` empties the queue before anything is sent, so this holds without waiting.
  expect(client.queue).toHaveLength(0)
  await settled(1)
  expect(batches()).toEqual([101])
  clearInterval(client.flushInterval)
})

test.each([{status: 500}, {drop: true}])(
  'a batch that failed (%o) is sent once more',
  async how => {
    const client = new MetricsClient()
    // Both the first sending and its retry fail.
    sandbox.faults.next('/t', {...how, times: 2})
    record(client, 2)
    preview.appState.set('background')
    // Events reach `failedQueue` only after the failure is handled; going active sooner would find
    // nothing to retry.
    await vi.waitFor(() => expect(client.failedQueue).toHaveLength(2))
    preview.appState.set('active')
    await settled(2)
    // The request is recorded before the client has dealt with its failure.
    await new Promise(resolve => setTimeout(resolve, 50))
    expect(client.failedQueue).toHaveLength(0)
    // A second round trip finds both queues empty, so no third batch follows.
    preview.appState.set('background')
    preview.appState.set('active')
    await new Promise(resolve => setTimeout(resolve, 50))
    expect(batches()).toEqual([2, 2])
    clearInterval(client.flushInterval)
  },
)
