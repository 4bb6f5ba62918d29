/*
 * Gives a function with two roads, chosen by whether the player has a seat: the invite is sent
 * straight away, or `useGoOnline` takes the person along in `inviteTo`.
 */
import {useLingui} from '@lingui/react/macro'
import {isolated} from '@/lib/strings/text'
import {sendSigInvites} from '@/lib/voz/api/invites'
import type {SigPerson} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import * as Toast from '@/state/shell/toasts'
import {seatedAtNow} from '@/state/voz/online/kept-tables'
import {useGoOnline} from './useGoOnline'

/** Asks somebody to the table at which the player sits, or else to a new one. */
export function useInviteToPlay() {
  const {t} = useLingui()
  const goOnline = useGoOnline()
  return async ({did, name}: SigPerson) => {
    // Read at the call and not at render, so a seat taken in between counts.
    const code = seatedAtNow()
    if (!code) return goOnline({create: true, inviteTo: [did]})
    const who = isolated(sayName(name))
    try {
      await sendSigInvites(code, [did])
      Toast.show(t`${who} is invited`)
    } catch (error) {
      Toast.showError(error, t`${who} could not be invited. Please try again.`)
    }
  }
}
