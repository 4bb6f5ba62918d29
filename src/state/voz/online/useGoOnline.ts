import {useLingui} from '@lingui/react/macro'
import {StackActions} from '@react-navigation/native'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {leaveSigTable} from '@/lib/voz/api/tables'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useSession} from '@/state/session'
import {catchSecondTap} from '@/state/shell/layers'
import {useDedupe} from '@/state/shell/navigation/dedupe'
import {navigationRef, push} from '@/state/shell/navigation/ref'
import {showNotice} from '@/state/shell/notices'
import * as Toast from '@/state/shell/toasts'
import {keepAsk, type OnlineAsk} from '@/state/voz/online/held-ask'
import {type KeptTable, letGo, rememberedTable, seatedAtNow} from '@/state/voz/online/kept-tables'
import {closeSigProfile} from '@/state/voz/profile-target'

/** One question at a time, whoever asks it. */
let isAsking = false

/** Nobody sits any more at a table that is gone. */
const isGone = (error: unknown) =>
  error instanceof MirvakApiError && (error.status === 404 || error.status === 410)

/** What is done as soon as the way is free. False: it leads nowhere any more. */
type Step = () => Promise<boolean>

/**
 * Leads to an online table. Whoever is signed out signs in first, and whoever still has a seat elsewhere
 * says whether to go back there.
 */
export function useGoOnline() {
  const {t} = useLingui()
  const dedupe = useDedupe()
  const {currentAccount} = useSession()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  const me = currentAccount?.did

  // Sheets and banners have no screen around them.
  const open = (ask: OnlineAsk) =>
    dedupe(() => {
      catchSecondTap()
      closeSigProfile()
      const params = {...ask, at: Date.now()}
      // One phone has one line: a table that is in front gives way to the next.
      const isAtTable = navigationRef.getCurrentRoute()?.name === 'SigTable'
      if (isAtTable && ask.code && seatedAtNow() === ask.code.toUpperCase()) return
      if (isAtTable) navigationRef.dispatch(StackActions.replace('SigTable', params))
      else push('SigTable', params)
    })

  const go = async (ask: OnlineAsk, step?: Step) => {
    if (!step || (await step())) open(ask)
  }

  const askBack = async ({line, code}: KeptTable, ask: OnlineAsk, step?: Step) => {
    const fresh = ask.watch ? t`Watch the new one` : ask.code ? t`Join the new one` : t`Start again`
    const answer = await showNotice({
      title: t`You still have a seat`,
      body: line,
      actions: [
        {key: 'back', label: t`Back to your table`, tone: 'strong'},
        {key: 'new', label: fresh},
      ],
    })
    if (answer === 'back') return open({code})
    if (answer !== 'new') return
    try {
      // Otherwise the service would lead back to the old seat.
      await leaveSigTable(code)
    } catch (error) {
      if (!isGone(error)) {
        return Toast.showError(error, t`Your old table could not be left. Try again.`)
      }
    }
    letGo('live', me!, code)
    await go(ask, step)
  }

  return async (ask: OnlineAsk, step?: Step) => {
    if (!me) {
      keepAsk(ask)
      return setShowLoggedOut(true)
    }
    const kept = rememberedTable('live', me)
    if (!kept || kept.code === ask.code?.toUpperCase()) return go(ask, step)
    if (isAsking) return
    isAsking = true
    await askBack(kept, ask, step).finally(() => {
      isAsking = false
    })
  }
}
