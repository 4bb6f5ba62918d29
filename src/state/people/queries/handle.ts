import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {until} from '@/lib/async/retry'
import {logger} from '@/logger'
import {takeOver} from '@/state/account/email/renewal'
import {updateProfileShadow} from '@/state/cache/profile-shadow'
import {precacheResolvedUri} from '@/state/feeds/queries/source/resolve-did'
import {profilesQueryKey, RQKEY} from '@/state/people/queries/profile/query'
import {useAgent} from '@/state/session'
import {registerAccount} from '@/state/session/backend/register'

/** Gives what tells the present handle of an account. It fails when the account can't be read. */
export function useFetchHandle() {
  const agent = useAgent()
  return async (did: string) => (await agent.getProfile({actor: did})).data.handle
}

/** A domain that was found to point to another account. */
export class DidMismatchError extends Error {
  override name = 'DidMismatchError'
  constructor(readonly did: string) {
    super('DID mismatch')
  }
}

/** Succeeds when the current account's service finds that a domain points to the account. */
export function useCheckDomain() {
  const agent = useAgent()
  return useMutation({
    async mutationFn(handle: string) {
      const {did} = (await agent.resolveHandle({handle})).data
      if (did !== agent.assertDid) throw new DidMismatchError(did)
    },
  })
}

/** Gives the current account another handle. Once its service has agreed, the change holds. */
export function useUpdateHandle() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn(handle: string) {
      await agent.call('com.atproto.identity.updateHandle', {handle})
      const did = agent.assertDid
      // Pages that were opened by the last one stay open.
      precacheResolvedUri(queryClient, agent.session?.handle ?? '', did)
      updateProfileShadow(queryClient, did, {handle})
      queryClient.setQueryData<ProfileViewDetailed>(
        RQKEY(did),
        profile => profile && {...profile, handle},
      )
      await takeOver(agent, {handle})
      void tellOthers(agent, queryClient, did, handle)
    },
  })
}

/** The own backend keeps the handle, too, and the network's service learns of it after a moment. */
async function tellOthers(agent: Agent, queryClient: QueryClient, did: string, handle: string) {
  const {session} = agent
  if (session) {
    await registerAccount(queryClient, {did, handle, accessJwt: session.accessJwt}).catch(error =>
      logger.warn('The backend was not told of the new handle', {safeMessage: String(error)}),
    )
  }
  await until(
    5,
    1000,
    answer => answer?.data.handle === handle,
    () => agent.getProfile({actor: did}),
  )
  for (const queryKey of [RQKEY(did), profilesQueryKey([did])]) {
    void queryClient.invalidateQueries({queryKey})
  }
}
