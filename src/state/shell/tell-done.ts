import {useState} from 'react'
import {whileSamePerson} from '@/base/account-scope'
import {useIsHere} from '@/base/useIsHere'
import {showAlert} from '@/platform/alert'
import {useIsInSight} from './in-sight'
import * as Toast from './toasts'

/**
 * Tells by an alert what was done. Whoever has gone on from its page isn't held up by one: there a toast says the
 * words, or `shortly` what they are about.
 */
export function useTellDone() {
  const isInSight = useIsHere(useIsInSight())
  const [isOwners] = useState(whileSamePerson)
  return (title: string, words: string, shortly = words) => {
    if (!isOwners()) return
    if (isInSight()) showAlert(title, words)
    else Toast.show(shortly, {type: 'success'})
  }
}
