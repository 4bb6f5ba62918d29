import {useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {createBackoff} from '@/base/backoff'
import {createOnce} from '@/base/once'
import {sessionMissed} from '@/lib/distribution/api/requests'
import {onNetworkChange} from '@/platform/network'
import {useSession} from '@/state/session'
import {emitNetworkConfirmed} from '@/state/shell/navigation/events'
import {RQKEY} from './gate'
import {flushOutbox} from './outbox'
import {syncLocalPeople} from './sync'

const LONGEST_MS = 30_000

/** Takes a new session of the distribution's backend when a call found none, and then does what that call wanted. */
export function useSessionRenewal(agentKey: string | undefined) {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  useEffect(() => {
    const status = RQKEY(did)
    // The phone may say all along that it is connected: nothing else ends a long pause.
    const pauses = createBackoff(1000, LONGEST_MS)
    let isMissed = false
    const renew = createOnce(async () => {
      await queryClient.refetchQueries({queryKey: status}, {cancelRefetch: false})
      if (queryClient.getQueryState(status)?.status !== 'success') {
        // What has just failed counts as a try: the next one waits.
        pauses.isReady()
        if (isMissed) pauses.run(attempt)
        return
      }
      isMissed = false
      void queryClient.refetchQueries({
        predicate: ({queryKey: [name], state}) =>
          String(name).startsWith('distribution-') && state.status === 'error',
      })
      void syncLocalPeople(agentKey)
      flushOutbox()
    })
    const attempt = () => {
      if (isMissed) void renew()
    }
    const network = onNetworkChange(({isConnected}) => {
      if (!isConnected) return
      // The main backend's session comes first.
      emitNetworkConfirmed()
      pauses.reset()
      if (isMissed) pauses.run(attempt)
    })
    const stop = sessionMissed.subscribe(() => {
      isMissed = true
      pauses.run(attempt)
    })
    return () => {
      stop()
      isMissed = false
      pauses.stop()
      network.remove()
    }
  }, [queryClient, did, agentKey])
}
