import {useQuery} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {createStore} from '@/base/store'
import {useAgent, useSession, useSessionApi} from '@/state/session'

export const accountEmailStateQueryKey = ['accountEmailState']

const verified = createStore(undefined, 'always')

export const emitEmailVerified = () => verified.set(undefined)

/** Hears once of the moment in which the address is confirmed. */
export function useOnEmailVerified(callback: () => void) {
  useEffect(() => {
    const stop = verified.subscribe(() => {
      stop()
      callback()
    })
    return stop
  }, [callback])
}

/** What the service knows of the account's address. It is read anew, as a link in a mail confirms it, too. */
export function useAccountEmailState() {
  const agent = useAgent()
  const {currentAccount} = useSession()
  const {partialRefreshSession} = useSessionApi()
  const account = agent.hasSession ? currentAccount : undefined
  const isEmailVerified = !!account?.emailConfirmed
  const [isKnown, setIsKnown] = useState(isEmailVerified)
  useQuery({
    queryKey: accountEmailStateQueryKey,
    enabled: agent.hasSession,
    refetchOnWindowFocus: !isKnown,
    queryFn: async () => {
      await partialRefreshSession()
      return null
    },
  })
  useEffect(() => {
    if (isEmailVerified === isKnown) return
    setIsKnown(isEmailVerified)
    if (isEmailVerified) emitEmailVerified()
  }, [isEmailVerified, isKnown])
  return {isEmailVerified, email2FAEnabled: !!account?.emailAuthFactor}
}
