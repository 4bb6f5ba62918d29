import {useEffect} from 'react'
import {ZUDI_SERVICE} from '@/atproto/services'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {isPhoneAccountEmail} from '@/lib/strings/phone-number'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useCheckEmailConfirmed} from '@/state/people/queries/graph/service-config'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import type {SessionAccount} from '@/state/persisted'
import {useRequireAuth, useSession} from '@/state/session'
import {closeFloating} from '@/state/shell/navigation/floating'
import {type EmailDialogRequest, openEmailDialog, ScreenID} from './dialog'

/** Older accounts may go on without. */
const SINCE = Date.parse('2024-11-18T19:00:00.000Z')

const hostOf = (address: string) => (URL.canParse(address) ? new URL(address).hostname : undefined)

interface Facts {
  account?: SessionAccount
  /** The network's service asks for confirmed addresses. */
  isRequired: boolean
  /** When the account was made, as its profile says. */
  createdAt?: string
}

/** Whether an account has to confirm its address before it writes. */
export function mustVerify({account, isRequired, createdAt = ''}: Facts): boolean {
  return (
    !!account &&
    isRequired &&
    !account.emailConfirmed &&
    !isPhoneAccountEmail(account.email) &&
    hostOf(account.service) === hostOf(ZUDI_SERVICE) &&
    Date.parse(createdAt) >= SINCE
  )
}

const FREE = {needsEmailVerification: false}

/** What holds for the account in use. */
export const EmailVerificationContext = createStore(FREE)
registerAccountReset('email verification', () => EmailVerificationContext.set(FREE))

/** Finds out for each account whether it has to confirm its address. */
export function useEmailVerification() {
  const {currentAccount: account} = useSession()
  const isRequired = useCheckEmailConfirmed()
  // Nobody has to wait for a profile that decides nothing.
  const did = isRequired ? account?.did : undefined
  const {data} = useProfileQuery({did, staleTime: Number.POSITIVE_INFINITY})
  const needsEmailVerification = mustVerify({account, isRequired, createdAt: data?.createdAt})
  useEffect(
    () => EmailVerificationContext.set({needsEmailVerification}),
    [account?.did, needsEmailVerification],
  )
}

export const useEmail = () => EmailVerificationContext.useValue()

/** Runs an action for those who may write; others sign in, or confirm their address, first. */
export function useRequireEmailVerification() {
  const {currentAccount} = useSession()
  const requireAuth = useRequireAuth()
  return <Args extends unknown[], Result>(
    action: (...args: Args) => Result,
    options: Omit<EmailDialogRequest, 'id'> = {},
  ) =>
    (...args: Args): Result | undefined => {
      if (!currentAccount) {
        requireAuth(() => action(...args))
      } else if (!EmailVerificationContext.get().needsEmailVerification) {
        return action(...args)
      } else {
        dismissKeyboard()
        closeFloating()
        openEmailDialog({id: ScreenID.Verify, ...options})
      }
    }
}
