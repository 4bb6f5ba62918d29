import {createContext, type PropsWithChildren, useContext, useEffect, useState} from 'react'
import {
  type BackgroundPreference,
  BackgroundNotificationHandler as handler,
} from '@/platform/background-notifications'

type Preferences = Partial<Record<string, BackgroundPreference>>

interface Value {
  preferences: Preferences
  setPref: (key: string, value: BackgroundPreference) => Promise<void>
}

const Context = createContext<Partial<Value>>({})
Context.displayName = 'BackgroundNotificationPreferences'

async function store(key: string, value: unknown) {
  if (typeof value === 'boolean') await handler.setBoolAsync(key, value)
  else if (typeof value === 'string') await handler.setStringAsync(key, value)
  else throw new Error(`Invalid type for value: ${typeof value}`)
}

/** What the phone does with pushes that arrive while the app is not running. */
export function BackgroundNotificationPreferencesProvider({children}: PropsWithChildren) {
  const [preferences, setPreferences] = useState<Preferences>({playSoundChat: true})
  useEffect(() => {
    handler.getAllPrefsAsync().then(setPreferences, () => {})
  }, [])
  const setPref: Value['setPref'] = async (key, value) => {
    await store(key, value)
    setPreferences(now => ({...now, [key]: value}))
  }
  return <Context value={{preferences, setPref}}>{children}</Context>
}

export const useBackgroundNotificationPreferences = () => useContext(Context) as Value
