import {openFastStore} from './fast-store'

const store = openFastStore('shared_prefs')

/** Texts that the native side of the app and its script hand to one another. */
export const SharedPrefs = {
  getString: (key: string): string | undefined => store.get(key),
  setValue(key: string, value: string | null | undefined) {
    if (value == null) store.remove(key)
    else store.set(key, value)
  },
}
