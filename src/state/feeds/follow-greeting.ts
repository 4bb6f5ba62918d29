import {registerAccountReset} from '@/base/account-scope'

let shouldOpen = false

/** Asks for the follow dialog to greet a new account in its first feed. */
export function setShouldOpenFollowDialog(value: boolean) {
  shouldOpen = value
}

/** Tells once whether that was asked. */
export function getShouldOpenFollowDialog(): boolean {
  const asked = shouldOpen
  shouldOpen = false
  return asked
}

registerAccountReset('follow dialog', () => setShouldOpenFollowDialog(false))
