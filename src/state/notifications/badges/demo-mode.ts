import {flag} from '@/atproto/lexicon/read'
import {device, useStorage} from '@/storage'

/** Whether this phone shows the app to an audience, whoever is signed in. */
export function useDemoMode(): [boolean, (on: boolean) => void] {
  const [on = false, setOn] = useStorage(device, ['demoMode'], flag)
  return [on, setOn]
}
