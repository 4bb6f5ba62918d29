import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
sandbox.otherSide.stop()

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {listStoreJobs, setResourceDuties} = await import('@/lib/team/api/jobs')
const {giveToCook} = await import('./cook')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('whoever alone cooks gets a meal once, and a kitchen without a cook asks nobody', async () => {
  const app = await openApp(sandbox.accounts.darnaji, () => {
    useBackend()
    return useQueryClient()
  })
  const given = async () => {
    await giveToCook(app.now, {orderId: 'meal-2'})
    const jobs = await listStoreJobs(undefined, 'assigned,accepted', 100, 'meal-2')
    return jobs.map(({duty, assignedName}) => `${duty} ${assignedName}`)
  }
  expect(await given()).toEqual([])
  await setResourceDuties('hafsa-helps', ['prep'])
  expect(await given()).toEqual(['prep Hafsa'])
  expect(await given()).toEqual(['prep Hafsa'])
})
