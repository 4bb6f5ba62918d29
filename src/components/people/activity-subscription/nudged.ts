import {device, useStorage} from '@/storage'

/** Whether this phone has pointed at the bell once, to whomever. */
export function useActivitySubscriptionsNudged(): [boolean, (nudged: boolean) => void] {
  const [nudged = false, setNudged] = useStorage<boolean>(device, ['activitySubscriptionsNudged'])
  return [nudged, setNudged]
}
