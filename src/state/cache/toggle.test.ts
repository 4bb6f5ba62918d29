import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {toggle} from './toggle'

afterEach(() => {
  vi.restoreAllMocks()
  preview.appState.set('active')
})

test('a press is sent once it shows, or as soon as the app is left', async () => {
  // As in a phone's background: no frame comes any more.
  vi.spyOn(globalThis, 'requestAnimationFrame').mockReturnValue(1)
  const runMutation = vi.fn(async (_: string, isOn: boolean) => (isOn ? 'on' : 'off'))
  const press = (isOn: boolean) =>
    toggle('lamp', isOn, {initialState: 'off', runMutation, onSuccess: () => {}})
  const first = press(true)
  await new Promise(resolve => setTimeout(resolve))
  expect(runMutation).not.toHaveBeenCalled()
  preview.appState.set('background')
  expect(await first).toBe('on')
  expect(await press(false)).toBe('off')
})
