import {CommonActions} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef} from 'react'
import {useAskToSignIn} from '@/screens/Login/accounts/useAccountSwitcher'
import {useSession} from '@/state/session'
import {endedSession} from '@/state/session/ended'
import {dropHeldRoute, takeHeldRoute} from '@/state/shell/logged-out/gate'
import {navigationRef, reset} from '@/state/shell/navigation/ref'

/** A sign-out turns the open screen into one that waits for a sign-in: it must not wait for somebody else. */
async function startOver() {
  await reset()
  dropHeldRoute()
}

/** The screens of one account are not left standing for the next. */
export function useAccountChange() {
  const did = useSession().currentAccount?.did
  const before = useRef(did)
  useEffect(() => {
    if (before.current && before.current !== did) void startOver()
    before.current = did
  }, [did])
}

/** Opens what a guest wanted to see once there is an account, unless the gate has just uncovered it. */
export function useHeldRoute() {
  const {hasSession} = useSession()
  useEffect(() => {
    if (!hasSession) return
    const held = takeHeldRoute()
    const shown = navigationRef.getCurrentRoute()
    if (!held || (held.name === shown?.name && held.params === shown.params)) return
    navigationRef.dispatch(CommonActions.navigate(held.name, held.params))
  }, [hasSession])
}

/** Whoever was signed out by their service is told so, and needs only their password. */
export function useEndedSession() {
  const ended = endedSession.useValue()
  const ask = useEffectEvent(useAskToSignIn())
  useEffect(() => {
    if (!ended) return
    endedSession.set(undefined)
    ask(ended)
  }, [ended])
}
