import {useQuery, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {getPresenceStatus} from '@/lib/messages/api/conversations'
import {onChat} from '@/lib/messages/api/events'
import type {Presence} from '@/lib/messages/api/types'
import {useInFront} from '@/state/studio/rooms/tab-focus'

interface OtherPresence {
  isOnline: boolean
  lastActiveAt: string | null
}

const keyOf = (did: string) => ['mirvak-presence', did]

const toPresence = ({status, lastActiveAt}: Presence = {}): OtherPresence => ({
  isOnline: status === 'online',
  lastActiveAt: lastActiveAt || null,
})

/** Whoever can't be asked about is not there. */
async function readPresence(did: string): Promise<OtherPresence> {
  try {
    const {success, data} = await getPresenceStatus([did])
    return toPresence(success ? data?.[did] : undefined)
  } catch {
    return toPresence()
  }
}

/** Whether somebody is there now. The socket tells it at once, and whoever looks asks again now and then. */
export function usePresenceStatusQuery(did: string) {
  const queryClient = useQueryClient()
  const isInFront = useInFront()
  useEffect(
    () =>
      onChat('chat:presence', event => {
        if (event.did === did) queryClient.setQueryData(keyOf(did), toPresence(event))
      }),
    [did, queryClient],
  )
  return useQuery({
    queryKey: keyOf(did),
    queryFn: () => readPresence(did),
    refetchInterval: 30_000,
    enabled: !!did && isInFront,
  })
}
