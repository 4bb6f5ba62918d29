import {flag} from '@/atproto/lexicon/read'
import {device, useStorage} from '@/storage'

/** Whether this phone has pointed at the bell once, to whomever. */
export function useActivitySubscriptionsNudged(): [boolean, (nudged: boolean) => void] {
  const [nudged = false, setNudged] = useStorage(device, ['activitySubscriptionsNudged'], flag)
  return [nudged, setNudged]
}
