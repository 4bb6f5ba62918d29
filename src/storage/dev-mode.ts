import {device, useStorage} from './index'

const PATH = ['devMode']
let atStart: boolean | undefined

export function useDevMode(): [boolean, (on: boolean) => void] {
  const [on = false, setOn] = useStorage<boolean>(device, PATH)
  return [on, setOn]
}

/** The switch as it stood when first asked: code outside views follows a change at the next start. */
export function isDevMode(): boolean {
  atStart ??= device.get<boolean>(PATH) ?? false
  return atStart
}
