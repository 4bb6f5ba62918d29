import {useMutation} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {useAgent, useSession} from '@/state/session'
import {takeOver} from './renewal'

/** A mutation keeps what it was called with: not so with codes. */
const FORGET = {gcTime: 0}

const requestEmailUpdate = async (agent: Agent) =>
  (await agent.call('com.atproto.server.requestEmailUpdate')).data

/** Mails a code to the present address, if a change needs one. */
export function useRequestEmailUpdate() {
  const agent = useAgent()
  return useMutation({mutationFn: () => requestEmailUpdate(agent)})
}

interface Change {
  email: string
  token?: string
}

/** Changes the address, or has the code mailed that the change needs. */
export function useUpdateEmail() {
  const agent = useAgent()
  return useMutation({
    ...FORGET,
    async mutationFn({email: typed, token}: Change): Promise<{
      status: 'tokenRequired' | 'success'
    }> {
      if (!token && (await requestEmailUpdate(agent)).tokenRequired) {
        return {status: 'tokenRequired'}
      }
      const email = typed.trim()
      await agent.call('com.atproto.server.updateEmail', {email, token: token || undefined})
      await takeOver(agent, {email, emailConfirmed: false})
      return {status: 'success'}
    },
  })
}

/** Mails a code with which the present address is confirmed. */
export function useRequestEmailVerification() {
  const agent = useAgent()
  return useMutation({
    mutationFn: () => agent.call('com.atproto.server.requestEmailConfirmation'),
  })
}

/** The address that the account has on its service. */
function useStoredEmail() {
  const email = useSession().currentAccount?.email
  return () => {
    if (!email) throw new Error('No email found for the current account')
    return email
  }
}

interface Options {
  onSuccess?: () => void
  onError?: (error: Error) => void
}

/** Confirms the account's address with the code that was mailed to it. */
export function useConfirmEmail({onSuccess, onError}: Options = {}) {
  const agent = useAgent()
  const readEmail = useStoredEmail()
  return useMutation({
    ...FORGET,
    async mutationFn({token}: {token: string}) {
      const email = readEmail().trim()
      await agent.call('com.atproto.server.confirmEmail', {email, token: token.trim()})
      await takeOver(agent, {emailConfirmed: true})
    },
    onSuccess,
    onError,
  })
}

/** Sets whether the service asks for a mailed code at each sign-in. */
export function useManageEmail2FA() {
  const agent = useAgent()
  const readEmail = useStoredEmail()
  return useMutation({
    ...FORGET,
    async mutationFn({enabled, token}: {enabled: boolean; token?: string}) {
      const email = readEmail()
      await agent.call('com.atproto.server.updateEmail', {email, emailAuthFactor: enabled, token})
      await takeOver(agent, {emailAuthFactor: enabled})
    },
  })
}
