/*
 * Sends the mailed code to the account's server as a mutation, then resumes the session with the
 * same account.
 */
import {useMutation} from '@tanstack/react-query'
import {useAgent, useSession, useSessionApi} from '@/state/session'

interface Options {
  onSuccess?: () => void
  onError?: (error: Error) => void
}

/** Confirms the current account's address with the code that was mailed to it. */
export function useConfirmEmail({onSuccess, onError}: Options = {}) {
  const agent = useAgent()
  const {currentAccount} = useSession()
  const {resumeSession} = useSessionApi()
  return useMutation({
    async mutationFn({token}: {token: string}) {
      const email = currentAccount?.email?.trim()
      // Thrown before any call is made, so it reaches onError like a refusal by the server.
      if (!email) throw new Error('No email found for the current account')
      await agent.call('com.atproto.server.confirmEmail', {email, token: token.trim()})
      // Part of the mutation: if it throws, onError runs although the code was already accepted.
      await resumeSession(currentAccount!)
    },
    onSuccess,
    onError,
  })
}
