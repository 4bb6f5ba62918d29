import {noteWhoWaits} from './account-scope'

export function pause(ms: number): Promise<void> {
  const goOn = noteWhoWaits()
  return new Promise(resolve => {
    setTimeout(() => {
      goOn()
      resolve()
    }, ms)
  })
}
