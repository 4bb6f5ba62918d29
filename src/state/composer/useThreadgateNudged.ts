import {flag} from '@/atproto/lexicon/read'
import {device, useStorage} from '@/storage'

const PATH = ['threadgateNudged']

/** Whether this phone has shown once that one may choose who replies. */
export function useThreadgateNudged(): [boolean, (nudged: boolean) => void] {
  const [nudged = false, setNudged] = useStorage(device, PATH, flag)
  return [nudged, setNudged]
}
