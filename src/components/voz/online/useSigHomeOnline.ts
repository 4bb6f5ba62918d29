/*
 * Gathers for the lobby the waiting invites, the tables kept for the account, and the functions to
 * accept, decline or go online. Invites from blocked accounts are dropped before the list is
 * returned. Once there is an account and the lobby is shown, an ask held from before is taken and
 * carried out.
 */
import {useEffect, useEffectEvent} from 'react'
import {SIG_TABLES} from '@/lib/voz/screen/editions'
import type {SigInvite} from '@/lib/voz/table/invite'
import {useAppState} from '@/platform/app-state'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useSession} from '@/state/session'
import {takeAsk} from '@/state/voz/online/held-ask'
import {retireInviteBanners} from '@/state/voz/online/invite-banners'
import {useAnswerInvite, useSigInvites} from '@/state/voz/online/invites'
import {useLeftSigTable, useLiveSigTable} from '@/state/voz/online/kept-tables'
import {useGoOnline} from '@/state/voz/online/useGoOnline'
import {useJoinVozInvite} from '@/state/voz/online/useJoinVozInvite'

/** What the lobby knows of the tables online, and the ways there. `lobbyShown`: it is on the screen. */
export function useSigHomeOnline({lobbyShown}: {lobbyShown: boolean}) {
  const me = useSession().currentAccount?.did
  // Stricter than `focused` below: with the app in the background this is false even if the lobby
  // is on the screen.
  const live = useAppState() === 'active' && lobbyShown
  const here = {me, enabled: SIG_TABLES, focused: lobbyShown}
  const isBlocked = useIsBlocked()
  const invites = useSigInvites({me, enabled: SIG_TABLES, live})
  const waiting = invites.waiting.filter(({from}) => !isBlocked(from.did))
  const liveTable = useLiveSigTable(here)
  const leftTable = useLeftSigTable(here)
  const answer = useAnswerInvite(me)
  const decline = (invite: SigInvite) => {
    // Declining here also retires the banners of the same code, so that they don't outlast the
    // answer.
    retireInviteBanners(invite.code)
    answer.decline(invite)
  }
  const accept = useJoinVozInvite()
  const goOnline = useGoOnline()

  /** Whoever had to sign in first goes where they wanted to go. */
  const goOn = useEffectEvent(() => {
    const ask = takeAsk()
    if (ask) void goOnline(ask)
  })
  // `goOn` is an effect event, so it calls the newest `goOnline` without being a dependency; just
  // a change of account or of `lobbyShown` runs this again.
  useEffect(() => {
    if (me && lobbyShown) goOn()
  }, [me, lobbyShown])

  return {waiting, accept, decline, goOnline, liveTable, leftTable}
}

export type VozHomeOnline = ReturnType<typeof useSigHomeOnline>
