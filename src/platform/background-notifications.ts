/*
 * Keeps notification preferences as one JSON record in a fast store, and the badge count under a
 * key of its own. A change reads the record, replaces one key and writes the whole back, so the
 * other preferences survive.
 */
import {openFastStore} from './fast-store'

export type BackgroundPreference = boolean | string
type Preferences = Record<string, BackgroundPreference>

const store = openFastStore('background_notifications')
const PREFERENCES = 'preferences'

/**
 * The default stands first, so that a stored `playSoundChat` wins over it.
 */
const read = (): Preferences => ({
  playSoundChat: true,
  ...JSON.parse(store.get(PREFERENCES) ?? '{}'),
})

async function write(key: string, value: BackgroundPreference) {
  // Nothing is awaited between reading and storing, so two writes at once keep both keys.
  store.set(PREFERENCES, JSON.stringify({...read(), [key]: value}))
}

/** What a push needs to know that arrives while the app is not running. */
export const BackgroundNotificationHandler = {
  getAllPrefsAsync: async (): Promise<Preferences> => read(),
  setBoolAsync: (key: string, value: boolean) => write(key, value),
  setStringAsync: (key: string, value: string) => write(key, value),
  async setBadgeCountAsync(count: number) {
    store.set('badge', String(count))
  },
}
