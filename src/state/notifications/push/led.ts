import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {type NotificationPayload, textOf} from '@/lib/notifications/push/payload'
import {useSession} from '@/state/session'

/** The push that was followed last, unless it says whose it is: most don't, and open as whoever is at the phone. */
const led = createStore<NotificationPayload | undefined>(undefined)
registerAccountReset('push that led here', () => led.set(undefined))

export const rememberPush = (payload: NotificationPayload) =>
  led.set(textOf(payload, 'recipientDid') ? undefined : payload)

/** Who else is signed in here, where such a push has led to what the account at the phone doesn't have. */
export function useOthersOfPush(about: string) {
  const push = led.useValue()
  const {accounts, currentAccount} = useSession()
  if (!push || !Object.values(push).includes(about)) return []
  return accounts.filter(({did, refreshJwt}) => refreshJwt && did !== currentAccount?.did)
}

/** Followed as soon as it is here, as the account that it names. */
export const pushToFollow = createStore<NotificationPayload | undefined>(undefined)

export function followPushAs(recipientDid: string) {
  const push = led.get()
  if (push) pushToFollow.set({...push, recipientDid})
}
