import {useMutation} from '@tanstack/react-query'
import {failureOf} from '@/lib/account/login-failure'
import {logger} from '@/logger'
import {whileSignedIn} from '@/state/cache/toggle'
import {useAgent, useSession, useSessionApi} from '@/state/session'

/** Sends the account a code with which its password can be changed. */
export function useRequestPasswordReset() {
  const agent = useAgent()
  return useMutation({
    mutationFn: (email: string) => agent.call('com.atproto.server.requestPasswordReset', {email}),
    gcTime: 0,
  })
}

interface Reset {
  token: string
  password: string
}

/**
 * Sets a new password, which ends every session of the account, and opens a new one with it. Gives whether
 * that worked; otherwise the app asks for the password when the present session can't be renewed.
 */
export function useChangePassword() {
  const agent = useAgent()
  const {currentAccount} = useSession()
  const {login} = useSessionApi()
  return useMutation({
    gcTime: 0,
    async mutationFn({token, password}: Reset): Promise<{staysSignedIn: boolean}> {
      const isCurrent = whileSignedIn()
      let failure: unknown
      try {
        await agent.call('com.atproto.server.resetPassword', {token, password})
      } catch (error) {
        // An answer can be lost, and the code is spent then: whether the new password holds, a sign-in tells.
        failure = error
      }
      // Whoever has gone on to another account meanwhile is not brought back.
      if (!currentAccount || !isCurrent()) {
        if (failure) throw failure
        return {staysSignedIn: false}
      }
      const {service, did} = currentAccount
      try {
        await login({service, identifier: did, password, authFactorToken: ''}, 'ChangePassword')
        return {staysSignedIn: true}
      } catch (error) {
        // Nobody is asked for a code with a wrong password.
        if (failure && failureOf(error) !== 'code-needed') throw failure
        logger.warn('No new session after a change of the password', {safeMessage: String(error)})
        return {staysSignedIn: false}
      }
    },
  })
}
