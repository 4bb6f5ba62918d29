/*
 * Checks how icon names map to the launcher's, where null stands for the default, and that a run
 * accepts one change.
 */
import {expect, test} from 'vitest'
import {getLauncherIcon, setLauncherIcon} from '@/platform/app-icon'
import {chosenIcon, DEFAULT_ICON, getAppIconName, setAppIcon} from './app-icon'

test('the app’s own icon has no name of its own for the launcher', async () => {
  expect([undefined, null, '', 'DEFAULT'].map(getAppIconName)).toEqual(Array(4).fill(DEFAULT_ICON))
  await setLauncherIcon('CoreAurora')
  expect(await setAppIcon(DEFAULT_ICON)).toBe(DEFAULT_ICON)
  expect(getLauncherIcon()).toBeNull()
})

test('one change a run: a second would leave two icons in the launcher', async () => {
  // The test above left a choice in this store, which would block each change below.
  chosenIcon.set(undefined)
  // Asking for the icon in force records no choice, so the next change still counts.
  expect(await setAppIcon(DEFAULT_ICON)).toBe(DEFAULT_ICON)
  expect(await setAppIcon('CoreSunset')).toBe('CoreSunset')
  expect(await setAppIcon('CoreSunrise')).toBe('CoreSunset')
  expect(getLauncherIcon()).toBe('CoreSunset')
})
