import {MirvakApiError} from '@/lib/api/mirvak/client'
import {useProfileQuery} from './queries/profile/query'

const GONE = new MirvakApiError('Its seller has blocked the reader', 404, 'BLOCKED')

/**
 * For whoever a seller has blocked, what is sold there isn't there: nobody shall stand at the door of somebody who wants
 * nothing to do with them. Nothing for all others.
 */
export function useShutOut(sellerDid: string | undefined): Error | undefined {
  const {data} = useProfileQuery({did: sellerDid})
  return data?.viewer?.blockedBy ? GONE : undefined
}
