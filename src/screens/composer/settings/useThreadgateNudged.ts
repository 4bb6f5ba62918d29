import {device, useStorage} from '@/storage'

const PATH = ['threadgateNudged']

/** Whether this phone has shown once that one may choose who replies. */
export function useThreadgateNudged(): [boolean, (nudged: boolean) => void] {
  const [nudged = false, setNudged] = useStorage<boolean>(device, PATH)
  return [nudged, setNudged]
}
