import {keepPreviousData, type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {checkUser, checkUsersBulk, type MirvakUser} from '@/lib/api/mirvak/users'
import {PERSISTED_QUERY_ROOT, STALE} from '@/state/queries/index'
import {
  RQKEY as MIRVAK_USER_RQKEY,
  RQKEY_ROOT as MIRVAK_USER_RQKEY_ROOT,
  RQKEY_BULK_ROOT,
} from '@/state/session/backend/own-user'

export {MIRVAK_USER_RQKEY, MIRVAK_USER_RQKEY_ROOT}

/** The service answers so many at a time. */
const MOST = 100

/** The same people have one answer, in whatever order they are named. */
const inOrder = (dids: string[]) => [...new Set(dids)].filter(Boolean).sort()

export const MIRVAK_USER_BULK_RQKEY = (dids: string[]) => [...RQKEY_BULK_ROOT, ...inOrder(dids)]

const bulkQuery = (dids: string[]) => ({
  queryKey: MIRVAK_USER_BULK_RQKEY(dids),
  queryFn: () => findOwnUsers(inOrder(dids)),
  staleTime: STALE.HOURS.ONE,
})

/** The records of those who use the own backend; nobody else has a key. */
async function findOwnUsers(dids: string[]): Promise<Record<string, MirvakUser>> {
  const parts: string[][] = []
  for (let at = 0; at < dids.length; at += MOST) parts.push(dids.slice(at, at + MOST))
  const answers = await Promise.all(parts.map(async part => unwrap(await checkUsersBulk(part))))
  return Object.fromEntries(
    answers
      .flatMap(({users}) => Object.entries(users))
      .flatMap(([did, {isMirvakUser, user}]) => (isMirvakUser ? [[did, user ?? {did}]] : [])),
  )
}

/** `data` has a key for each of them who is an own user. `isList`: while it grows, those before are still known. */
export const useMirvakUsersBulkQuery = (dids: string[], isList = false) =>
  useQuery({
    ...bulkQuery(dids),
    enabled: inOrder(dids).length > 0,
    placeholderData: isList ? keepPreviousData : undefined,
  })

export const useMirvakUserQuery = (did: string | undefined) =>
  useQuery({
    queryKey: MIRVAK_USER_RQKEY(did ?? ''),
    queryFn: async () => unwrap(await checkUser(did ?? '')),
    enabled: !!did,
    staleTime: STALE.HOURS.ONE,
  })

export const useIsMirvakUser = (did: string | undefined): boolean =>
  useMirvakUserQuery(did).data?.isMirvakUser ?? false

/** For what changes who uses the own backend; nothing in the app does. */
export function useInvalidateMirvakUserCache() {
  const queryClient = useQueryClient()
  return () =>
    queryClient.invalidateQueries({queryKey: [PERSISTED_QUERY_ROOT, MIRVAK_USER_RQKEY_ROOT]})
}

/** Warms the lookup for people with whom a conversation is about to open. */
export function usePrefetchMirvakUsers() {
  const queryClient = useQueryClient()
  return (dids: string[]) => prefetchOwnUsers(queryClient, dids)
}

async function prefetchOwnUsers(queryClient: QueryClient, dids: string[]) {
  if (inOrder(dids).length) await queryClient.prefetchQuery(bulkQuery(dids))
}
