import {i18n} from '@lingui/core'
import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {waitingAlerts} from '@/platform/alert'
import {preview} from '@/platform/preview'
import {updateService} from '@/platform/updates'
import {useOTAUpdates} from './hooks'
import {tryDeployment} from './update'

const atRest = {...preview.updates}
const own = {'android-build-number': expect.any(String), channel: 'production'}

beforeEach(() => {
  vi.useFakeTimers()
  i18n.loadAndActivate({locale: 'en', messages: {}})
  preview.updates = {...atRest, params: {}}
  waitingAlerts.set([])
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
  vi.useRealTimers()
})

const settled = () => vi.advanceTimersByTimeAsync(0)

async function press(button: string) {
  const [{buttons}] = waitingAlerts.get()
  buttons.find(({text}) => text === button)!.onPress?.()
  await settled()
}

test.each([
  ['looks once, ten seconds after the start', {isEnabled: true}, own],
  ['never where updates are off', {isEnabled: false}, {}],
  ['nor while a deployment is tried', {isEnabled: true, channel: 'pull-request-123'}, {}],
])('%s', async (_, service, sent) => {
  const download = vi.spyOn(updateService, 'download')
  Object.assign(preview.updates, {offer: true, ...service})
  renderHook(useOTAUpdates)
  await vi.advanceTimersByTimeAsync(9999)
  expect(preview.updates.params).toEqual({})
  await vi.advanceTimersByTimeAsync(1)
  expect(preview.updates.params).toEqual(sent)
  expect(download).toHaveBeenCalledTimes('channel' in sent ? 1 : 0)
})

test('a check that was not due yet goes with the app', async () => {
  preview.updates.isEnabled = true
  renderHook(useOTAUpdates).unmount()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(preview.updates.params).toEqual({})
})

test('a deployment that is not taken leaves the app on its own channel', async () => {
  preview.updates.offer = true
  await tryDeployment('pull-request-7', true)
  expect(preview.updates.params.channel).toBe('pull-request-7')
  await press('No')
  expect(preview.updates.params).toEqual(own)

  preview.updates.offer = false
  await tryDeployment('pull-request-7', true)
  expect(waitingAlerts.get().at(-1)?.title).toBe('No Deployment Available')
  expect(preview.updates.params).toEqual(own)

  vi.spyOn(updateService, 'isAvailable').mockRejectedValue(new Error('refused'))
  await expect(tryDeployment('pull-request-7', true)).rejects.toThrow('refused')
  expect(preview.updates.params).toEqual(own)
})

test('a download that fails is told, and undone', async () => {
  preview.updates.offer = true
  vi.spyOn(updateService, 'download').mockRejectedValue(new Error('cut off'))
  await tryDeployment('pull-request-7', true)
  await press('Relaunch')
  expect(waitingAlerts.get().at(-1)?.title).toBe('Update failed')
  expect(preview.updates.params).toEqual(own)
})

test('a released build can’t be pointed at another channel', async () => {
  await expect(tryDeployment('pull-request-7', false)).rejects.toThrow()
  expect(preview.updates.params).toEqual({})
})
