/*
 * Creates, edits, deletes, mutes and blocks lists. Each mutation writes first, then waits for the
 * network's service to show the change, and only then invalidates the cached queries; a refetch
 * that came sooner could bring back the old state. Creating, editing and deleting touch the
 * account's own records, so purpose or ownership is checked before anything is sent. Muting and
 * blocking also work on the lists of others and refresh less.
 */
import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import type {List, ListPurpose} from '@/atproto/lexicon/graph'
import type {Facet} from '@/atproto/lexicon/richtext'
import {changeSavedFeeds} from '@/atproto/preferences/change'
import {logger} from '@/logger'
import {invalidateFeedSource} from '@/state/feeds/queries/source/queries'
import {LISTED} from '@/state/people/queries/my-accounts/listed'
import {type ImageToUpload, uploadImage} from '@/state/people/queries/profile/upload-image'
import {makeOnce} from '@/state/queries/make-once'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {invalidatePreferences, preferencesQueryKey} from '@/state/queries/preferences/query'
import {writeAll} from '@/state/queries/write-all'
import {useAgent} from '@/state/session'
import {whenAppViewReady} from './appview'
import {RQKEY as listKey} from './list'
import {invalidate as invalidateMyLists} from './my-lists'
import {RQKEY as profileListsKey} from './profile-lists'
import {accumulate} from './read-all'

const LIST = 'app.zudi.graph.list'
const ITEM = 'app.zudi.graph.listitem'
const PURPOSES: ListPurpose[] = ['app.zudi.graph.defs#curatelist', 'app.zudi.graph.defs#modlist']
/**
 * A list with 10 items takes two calls, one of 10 writes and one of 1, as its own record counts
 * too.
 */
const WRITES_PER_CALL = 10

interface Texts {
  name: string
  description?: string
  descriptionFacets?: Facet[]
}

async function refreshLists(queryClient: QueryClient, {did}: Agent) {
  // Given no filter, this reaches the cached lists of every filter.
  await invalidateMyLists(queryClient)
  if (did) await queryClient.invalidateQueries({queryKey: profileListsKey(did)})
}

export function useListCreateMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn({
      purpose,
      name,
      description,
      descriptionFacets,
      avatar,
    }: Texts & {purpose: ListPurpose; avatar?: ImageToUpload | null}) {
      if (!agent.did) throw new Error('Not signed in')
      if (!PURPOSES.includes(purpose)) {
        throw new Error('Invalid list purpose: must be curatelist or modlist')
      }
      // This is all that makeOnce is given to tell one creation from another; facets and picture
      // are not part of it.
      const texts = {purpose, name, description}
      const made = await makeOnce(agent, LIST, texts, async rkey => {
        // The upload belongs to the callback, so it happens only when makeOnce goes on to write.
        const picture = avatar ? await uploadImage(agent, avatar) : undefined
        return agent.createRecord(LIST, {...texts, descriptionFacets, avatar: picture}, rkey)
      })
      await whenAppViewReady(agent, made.uri, list => typeof list?.uri === 'string')
      return made
    },
    // The promise is returned, so mutateAsync settles only after the refresh.
    onSuccess: () => refreshLists(queryClient, agent),
    // It can stand all the same.
    onError: () => void refreshLists(queryClient, agent),
  })
}

interface ListUpdate extends Texts {
  uri: string
  /** Absent to keep the picture, null to remove it. */
  avatar?: ImageToUpload | null
}

export function useListMetadataMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn({uri, name, description, descriptionFacets, avatar}: ListUpdate) {
      const {host, rkey} = new AtUri(uri)
      if (!agent.did) throw new Error('Not signed in')
      // The host of the uri is compared with the signed-in did, so a uri that has a handle in its
      // place is refused as well.
      if (host !== agent.did) throw new Error('You do not own this list')
      const place = {repo: agent.did, collection: LIST, rkey}
      const stored = (await agent.call('com.atproto.repo.getRecord', place)).data.value as List
      // Starts from the stored record to keep its purpose, its creation date and fields unknown
      // here. The texts are replaced as a whole: a description that is left out overwrites the
      // stored one with undefined.
      const record: List = {...stored, name, description, descriptionFacets}
      // Undefined leaves the stored picture alone; null gets in here and clears it.
      if (avatar !== undefined) {
        record.avatar = avatar ? await uploadImage(agent, avatar) : undefined
      }
      const {data} = await agent.call('com.atproto.repo.putRecord', {...place, record})
      // The cid changes with the content, so the service has the edit once it shows the cid that
      // the write returned.
      await whenAppViewReady(agent, data.uri, list => list?.cid === data.cid)
      return {uri: data.uri, cid: data.cid}
    },
    async onSuccess(_, {uri}) {
      await refreshLists(queryClient, agent)
      await queryClient.invalidateQueries({queryKey: listKey(uri)})
      await invalidateFeedSource(queryClient, uri)
    },
  })
}

export function useListDeleteMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn({uri}: {uri: string}) {
      if (!agent.did) return
      if (new AtUri(uri).host !== agent.did) throw new Error('You do not own this list')
      // All items are looked up before the first write, so a failure while reading leaves the list
      // whole. The list's own record goes last.
      const writes = [...(await itemsOf(agent, uri)), uri].map(uri => agent.deletionOf(uri))
      await writeAll(agent, writes, WRITES_PER_CALL)
      await whenAppViewReady(agent, uri, list => !list)
    },
    async onSuccess(_, {uri}) {
      // Nobody is blocked or muted by it any more.
      void queryClient.invalidateQueries({queryKey: [LISTED]})
      await refreshLists(queryClient, agent)
      await forgetSaved(queryClient, agent, uri)
    },
  })
}

/** The records that put accounts into the list. */
function itemsOf(agent: Agent, list: string): Promise<string[]> {
  return accumulate(async cursor => {
    const {data} = await agent.call('com.atproto.repo.listRecords', {
      repo: agent.assertDid,
      collection: ITEM,
      limit: 100,
      cursor,
    })
    // Compares only the list field and does not validate the record, so a malformed item that
    // names this list is deleted too.
    const items = data.records.filter(({value}) => (value as {list?: unknown}).list === list)
    return {cursor: data.cursor, items: items.map(({uri}) => uri)}
  })
}

/** A list that is gone must not stay among the feeds of Home. */
async function forgetSaved(queryClient: QueryClient, agent: Agent, uri: string) {
  const known = queryClient.getQueryData<UsePreferencesQueryResponse>(preferencesQueryKey)
  // Saves a call when the cached preferences show that the list was never saved. If they are not
  // loaded, nothing is known and the update is made anyway.
  if (known && !known.savedFeeds.some(({value}) => value === uri)) return
  try {
    await agent.updatePreferences(
      changeSavedFeeds(feeds => feeds.filter(({value}) => value !== uri)),
    )
    await invalidatePreferences(queryClient)
  } catch (error) {
    // The list itself is already deleted, so a failure here is only logged and the mutation still
    // counts as done.
    logger.error('A deleted list is still among the saved feeds', {safeMessage: error})
  }
}

/** The page of one's moderation lists has those of others that are muted or blocked. */
const refreshSubscribed = (queryClient: QueryClient, uri: string) =>
  Promise.all([
    invalidateMyLists(queryClient),
    queryClient.invalidateQueries({queryKey: listKey(uri)}),
  ])

export function useListMuteMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn({uri, mute}: {uri: string; mute: boolean}) {
      await (mute ? agent.muteModList(uri) : agent.unmuteModList(uri))
      // Boolean turns a missing list or viewer into false. Waiting for a mute then goes on, while
      // waiting for an unmute ends.
      await whenAppViewReady(agent, uri, list => Boolean(list?.viewer?.muted) === mute)
    },
    onSuccess: (_, {uri}) => refreshSubscribed(queryClient, uri),
  })
}

export function useListBlockMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn({uri, block}: {uri: string; block: boolean}) {
      await (block ? agent.blockModList(uri) : agent.unblockModList(uri))
      await whenAppViewReady(agent, uri, list => Boolean(list?.viewer?.blocked) === block)
    },
    // Unlike a deletion, this leaves the list itself in place, so only the views that show its
    // state are read again.
    onSuccess: (_, {uri}) => refreshSubscribed(queryClient, uri),
  })
}
