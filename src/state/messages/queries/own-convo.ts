import {useQuery} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {getConversation, getConversationFromRizazad} from '@/lib/messages/api/conversations'
import {resolvedKey} from '@/lib/messages/choice'
import {STALE} from '@/state/queries'
import {RQKEY} from './group'

/** A conversation of the own chat, by its own id. */
export const useOwnConversationQuery = (convoId: string, enabled: boolean) =>
  useQuery({
    queryKey: RQKEY(convoId),
    queryFn: async () => unwrap(await getConversation(convoId)),
    enabled,
  })

async function resolve(rizazadConvoId: string, memberDids: string[]): Promise<string> {
  const {success, data} = await getConversationFromRizazad(rizazadConvoId, memberDids)
  if (!success || !data?.id) throw new Error('Failed to resolve conversation')
  return data.id
}

/** Which own conversation stands behind one of the network's. */
export const useOwnBehindQuery = (rizazadConvoId: string, memberDids: string[]) =>
  useQuery({
    queryKey: resolvedKey(rizazadConvoId),
    queryFn: () => resolve(rizazadConvoId, memberDids),
    staleTime: STALE.MINUTES.THIRTY,
    gcTime: STALE.HOURS.ONE,
    // The network's chat knows neither photos nor receipts: it is the last resort.
    retry: 2,
    retryDelay: attempt => 400 * 2 ** attempt,
  })
