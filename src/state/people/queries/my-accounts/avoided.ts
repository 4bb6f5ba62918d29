import {type UseQueryResult, useQuery} from '@tanstack/react-query'
import {ownRelationAfter} from '@/state/cache/own-engagement'
import {useStanding} from '@/state/cache/profile-shadow'
import {STALE} from '@/state/queries'
import {queryClient} from '@/state/queries/client'
import {useAgent} from '@/state/session'
import {ALL_BLOCKED, allBlocked} from './blocked'
import {allMuted} from './muted'

type People = Pick<UseQueryResult<ReadonlySet<string>>, 'data' | 'dataUpdatedAt'>

const whenAsked = ({hasSession}: {hasSession: boolean}) => ({
  enabled: hasSession,
  staleTime: STALE.MINUTES.FIVE,
})

/**
 * Whom the user blocks or mutes, for what comes without a view of its people. Until that is known, and when it
 * can't be, nobody is.
 */
export function useAvoided() {
  const agent = useAgent()
  const {data, dataUpdatedAt, isLoading} = useQuery({...allMuted(agent), ...whenAsked(agent)})
  const {blocks, isBlocksLoading} = useBlocks()
  const standing = useStanding()
  return {
    isPending: isLoading || isBlocksLoading,
    isAvoided: judge({data, dataUpdatedAt}, blocks, standing),
  }
}

/** Whom the user blocks alone: a muted person can still be written to. */
export const useIsBlocked = () => judgeBlock(useBlocks().blocks, useStanding())

/** The same for what no view asks for: by what the phone knows, or is just being told. */
export async function readIsBlocked(): Promise<(did: string) => boolean> {
  const query = queryClient
    .getQueryCache()
    .find<ReadonlySet<string>>({queryKey: ALL_BLOCKED, exact: true})
  await query?.promise?.catch(() => {})
  const {data, dataUpdatedAt = 0} = query?.state ?? {}
  return judgeBlock({data, dataUpdatedAt}, {})
}

function useBlocks() {
  const agent = useAgent()
  const {data, dataUpdatedAt, isLoading} = useQuery({...allBlocked(agent), ...whenAsked(agent)})
  return {blocks: {data, dataUpdatedAt}, isBlocksLoading: isLoading}
}

/** What is offered, without that of people whom the user blocks or mutes. */
export function useWelcome() {
  const {isAvoided} = useAvoided()
  return <Offer extends {sellerDid: string}>(offers: Offer[]) =>
    offers.filter(({sellerDid}) => !isAvoided(sellerDid))
}

/** `_standing` is another object after each mute and block: with it, people are judged anew. */
const judge = (mutes: People, blocks: People, standing: object) => {
  const isBlocked = judgeBlock(blocks, standing)
  return (did: string) => {
    const isMuted = ownRelationAfter(mutes.dataUpdatedAt, did)?.muted ?? mutes.data?.has(did)
    return !!isMuted || isBlocked(did)
  }
}

const judgeBlock = (blocks: People, _standing: object) => (did: string) => {
  const own = ownRelationAfter(blocks.dataUpdatedAt, did)
  return !!(own && 'blocking' in own ? own.blocking : blocks.data?.has(did))
}
