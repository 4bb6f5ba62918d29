import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {useReading} from '@/components/kit/reading'
import {isolated} from '@/lib/strings/text'
import type {SigInvite} from '@/lib/voz/table/invite'
import {inviterName, tableLine} from '@/lib/voz/table/invite-words'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useSession} from '@/state/session'
import {useSigBadgeClear} from '@/state/voz/online/badge'
import {takeAsk} from '@/state/voz/online/held-ask'
import {
  useAnswerInvite,
  useInviteArrivals,
  useInvitePushes,
  useSigInvites,
} from '@/state/voz/online/invites'
import {useGoOnline} from '@/state/voz/online/useGoOnline'
import {useJoinVozInvite} from '@/state/voz/online/useJoinVozInvite'
import {useSigFollowBanner} from './follow-banner'
import {showInviteBanner} from './invite-banner'

/** What other players want, wherever in the games edition one is. */
export function VozNews() {
  const {currentAccount} = useSession()
  useSigBadgeClear()
  useSigFollowBanner()
  return currentAccount && <Arrivals key={currentAccount.did} me={currentAccount.did} />
}

function Arrivals({me}: {me: string}) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const join = useJoinVozInvite()
  const goOnline = useGoOnline()
  const {refresh} = useAnswerInvite(me)
  const {waiting, loaded} = useSigInvites({me, enabled: true, live: false})
  const isBlocked = useIsBlocked()
  const show = (invite: SigInvite) => {
    if (isBlocked(invite.from.did)) return
    const name = isolated(inviterName(invite))
    const words = {
      title: inLine(t`${name} asks you to play`),
      line: tableLine(invite, text => i18n._(text)),
      join: t`Join`,
      hint: t`Opens the table`,
    }
    showInviteBanner(invite, words, () => void join(invite))
  }
  useInviteArrivals(waiting, loaded, show)
  useInvitePushes(() => void refresh(), true)
  // Whoever signed in to play goes on to where they wanted.
  // Once for each sign-in
  useEffect(() => {
    const ask = takeAsk()
    if (ask) void goOnline(ask)
  }, [])
  return null
}
