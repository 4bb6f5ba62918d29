import {device, useStorage} from './index'

const PATH = ['devMode']
let atStart: boolean | undefined

export function useDevMode(): [boolean, (on: boolean) => void] {
  const [on, setOn] = useStorage(device, PATH)
  return [on === true, setOn]
}

/** The switch as it stood when first asked: code outside views follows a change at the next start. */
export function isDevMode(): boolean {
  atStart ??= device.get(PATH) === true
  return atStart
}
