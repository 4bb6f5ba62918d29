import {replaceEqualDeep} from '@tanstack/react-query'
import {type ReactNode, useEffect} from 'react'
import {createStore} from '@/base/store'
import {
  type BackgroundPreference,
  BackgroundNotificationHandler as handler,
} from '@/platform/background-notifications'

type Preferences = Partial<Record<string, BackgroundPreference>>

const current = createStore<Preferences>({playSoundChat: true})

async function store(key: string, value: unknown) {
  if (typeof value === 'boolean') await handler.setBoolAsync(key, value)
  else if (typeof value === 'string') await handler.setStringAsync(key, value)
  else throw new Error(`Invalid type for value: ${typeof value}`)
}

async function setPref(key: string, value: BackgroundPreference) {
  await store(key, value)
  current.set(now => ({...now, [key]: value}))
}

/** What the phone does with pushes that arrive while the app is not running. */
export function useBackgroundNotificationPreferences() {
  useEffect(() => {
    const take = (stored: Preferences) => current.set(now => replaceEqualDeep(now, stored))
    handler.getAllPrefsAsync().then(take, () => {})
  }, [])
  return {preferences: current.useValue(), setPref}
}

/** What it gives stands in a store, which needs no provider. */
export const BackgroundNotificationPreferencesProvider = ({children}: {children?: ReactNode}) =>
  children
