import {useEffect, useState} from 'react'
import {whileSamePerson} from '@/base/account-scope'
import {createStore} from '@/base/store'

const onWay = createStore<readonly Promise<unknown>[]>([])

/**
 * The phone's library closes a second or more before what was chosen there can be read. Until `work` has ended, forms
 * don't send: it would be missing.
 */
export function picking<T>(work: Promise<T>): Promise<T> {
  onWay.set(all => [...all, work])
  // By then, whoever waits for it has put it into the form.
  const end = () => setTimeout(() => onWay.set(all => all.filter(one => one !== work)))
  work.then(end, end)
  return work
}

/**
 * The same for what opens the phone's library, camera or files. They stay open when somebody else comes to the phone, by
 * a notification for example: what is picked then is `nothing`, or it would stand in the other one's form.
 */
export async function pickingAsOne<T>(work: Promise<T>, nothing: T): Promise<T> {
  const isSame = whileSamePerson()
  const picked = await picking(work)
  return isSame() ? picked : nothing
}

/** What the phone's own pickers answer when they are closed. */
export const CLOSED = {canceled: true, assets: null} as const

/** Whether something that was picked in this form is still on its way: what sends or saves it waits. */
export function useIsPicking() {
  // What was there before the form is for another one.
  const [others] = useState(onWay.get)
  // What is for a form that is gone holds up none that lay below it.
  useEffect(() => () => onWay.set(all => all.filter(one => others.includes(one))), [others])
  return onWay.useValue(all => all.some(one => !others.includes(one)))
}
