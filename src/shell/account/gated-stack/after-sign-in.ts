import {CommonActions} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef} from 'react'
import {useAskToSignIn} from '@/screens/account/Login/accounts/useAccountSwitcher'
import {dropHeldRoute, takeHeldRoute} from '@/state/account/logged-out/gate'
import {useSession} from '@/state/session'
import {endedSession} from '@/state/session/ended'
import {navigationRef, reset} from '@/state/shell/navigation/ref'

/** Where an account was when it left, and whether its service sent it away and it will come back. */
let left: {did: string; name: string; params?: object; isExpected?: boolean} | undefined

/** A sign-out turns the open screen into one that waits for a sign-in: it must not wait for somebody else. */
async function startOver(did: string) {
  const open = navigationRef.getCurrentRoute()
  left = open && {did, name: open.name, params: open.params}
  await reset()
  dropHeldRoute()
}

/** The screens of one account are not left standing for the next. */
export function useAccountChange() {
  const did = useSession().currentAccount?.did
  const before = useRef(did)
  useEffect(() => {
    if (before.current && before.current !== did) void startOver(before.current)
    before.current = did
  }, [did])
}

/**
 * Opens what a guest wanted to see once there is an account, unless the gate has just uncovered it. Who
 * had to sign in again goes on where they were.
 */
export function useHeldRoute() {
  const {hasSession, currentAccount} = useSession()
  const did = useEffectEvent(() => currentAccount?.did)
  useEffect(() => {
    if (!hasSession) return
    const held = left?.isExpected && left.did === did() ? left : takeHeldRoute()
    left = undefined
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
    if (left?.did === ended.did) left.isExpected = true
    ask(ended)
  }, [ended])
}
