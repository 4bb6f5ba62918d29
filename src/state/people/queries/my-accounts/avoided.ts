import {type UseQueryResult, useQuery} from '@tanstack/react-query'
import {ownRelationAfter} from '@/state/cache/own-engagement'
import {useStanding} from '@/state/cache/profile-shadow'
import {STALE} from '@/state/queries'
import {queryClient} from '@/state/queries/client'
import {useAgent} from '@/state/session'
import {ALL_BLOCKED, allBlocked} from './blocked'
import {allListed, LISTED} from './listed'
import {allMuted} from './muted'

interface People extends Pick<UseQueryResult<ReadonlySet<string>>, 'data' | 'dataUpdatedAt'> {
  /** By a list: nothing that is done about one of them alone changes that. */
  listed?: ReadonlySet<string>
}

const whenAsked = ({hasSession}: {hasSession: boolean}) => ({
  enabled: hasSession,
  staleTime: STALE.MINUTES.FIVE,
})

const DAY = 24 * STALE.HOURS.ONE

/** Nobody waits for them: thousands may be on a list, which are megabytes. */
function useListed(how: 'blocked' | 'muted') {
  const agent = useAgent()
  const {data} = useQuery({
    ...allListed(agent, how),
    enabled: agent.hasSession,
    staleTime: DAY,
  })
  return data
}

/**
 * Whom the user blocks or mutes, for what comes without a view of its people. Until that is known, and when it
 * can't be, nobody is.
 */
export function useAvoided() {
  const agent = useAgent()
  const {data, dataUpdatedAt, isLoading} = useQuery({...allMuted(agent), ...whenAsked(agent)})
  const listed = useListed('muted')
  const {blocks, isBlocksLoading} = useBlocks()
  const standing = useStanding()
  return {
    isPending: isLoading || isBlocksLoading,
    isAvoided: judge({data, dataUpdatedAt, listed}, blocks, standing),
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
  const listed = queryClient.getQueryData<ReadonlySet<string>>([LISTED, 'blocked'])
  return judgeBlock({data, dataUpdatedAt, listed}, {})
}

function useBlocks() {
  const agent = useAgent()
  const {data, dataUpdatedAt, isLoading} = useQuery({...allBlocked(agent), ...whenAsked(agent)})
  const listed = useListed('blocked')
  return {blocks: {data, dataUpdatedAt, listed}, isBlocksLoading: isLoading}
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
    return !!isMuted || !!mutes.listed?.has(did) || isBlocked(did)
  }
}

const judgeBlock = (blocks: People, _standing: object) => (did: string) => {
  const own = ownRelationAfter(blocks.dataUpdatedAt, did)
  const isAlone = own && 'blocking' in own ? own.blocking : blocks.data?.has(did)
  return !!isAlone || !!blocks.listed?.has(did)
}
