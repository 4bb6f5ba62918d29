/*
 * Creates, edits and deletes starter packs. A pack is a record that points to a list record, and
 * each member is a list item record of its own, so one change takes several writes in a fixed
 * order. After writing, the mutations wait until the network's service shows the result, then
 * invalidate the cached queries, and only then call the caller's `onSuccess`. Reading earlier
 * could fill the cache with the old state.
 */
import {useMutation, useQueryClient} from '@tanstack/react-query'
import {useRef} from 'react'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {nextTid} from '@/atproto/ids/tid'
import type {ListItemView, StarterPack, StarterPackView} from '@/atproto/lexicon/graph'
import type {StrongRef} from '@/atproto/lexicon/repo'
import type {Facet} from '@/atproto/lexicon/richtext'
import {RichText} from '@/atproto/rich-text/rich-text'
import {until} from '@/lib/async/retry'
import {createStarterPackUri} from '@/lib/links/starter-pack'
import {detectForSure, stripInvalidMentions} from '@/state/composer/finish'
import {RQKEY as listKey} from '@/state/lists/queries/list'
import {invalidateListMembersQuery} from '@/state/lists/queries/list-members/query'
import {makeOnce} from '@/state/queries/make-once'
import {writeAll} from '@/state/queries/write-all'
import {useAgent} from '@/state/session'
import {invalidateActorStarterPacksQuery} from './actor-starter-packs'
import {invalidateStarterPack} from './query'

const PACK = 'app.zudi.graph.starterpack'
const LIST = 'app.zudi.graph.list'
const ITEM = 'app.zudi.graph.listitem'

type Person = {did: string}

interface Content {
  name: string
  description?: string
  /** Who is in the pack. Each is written once. */
  profiles: Person[]
  feeds?: {uri: string}[]
}

interface Callbacks<Result> {
  onSuccess: (result: Result) => void
  onError: (error: Error) => void
}

export function useCreateStarterPackMutation({onSuccess, onError}: Callbacks<StrongRef>) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  /** Made for a pack that may not be there yet. With the same list, the next try finds out. */
  const begun = useRef<{content: string; list: string}>(undefined)
  return useMutation({
    async mutationFn({name, description, profiles, ...others}: Content) {
      const feeds = others.feeds?.map(addressOf)
      // Only the ids go into the wish, so a changed name or avatar of a member doesn't make it
      // another pack. Their order does count.
      const people = profiles.map(({did}) => did)
      // Whatever differs makes another pack. Two must not share a list: one that is deleted takes it along.
      const wish = {name, description, feeds, people}
      const pack = await makeOnce(agent, PACK, wish, async rkey => {
        // The account is part of the comparison, so a list begun under one account isn't used for
        // a pack of another.
        const content = JSON.stringify([agent.assertDid, wish])
        const descriptionFacets = await facetsOf(agent, description)
        const texts = {name, description, descriptionFacets}
        // If the list was written but the pack failed, a next try with the same content takes that
        // list again. Any difference, such as one more person, makes a new one.
        if (begun.current?.content !== content) {
          const {uri} = await createStarterPackList({...texts, profiles, agent})
          // Noted only after the list and its members are written, so a list that failed halfway
          // isn't taken up again.
          begun.current = {content, list: uri}
        }
        const {list} = begun.current
        return agent.createRecord(PACK, {...texts, feeds, list}, rkey)
      })
      // Forgotten once the pack stands: an equal pack made later needs a list of its own.
      begun.current = undefined
      return pack
    },
    async onSuccess(created) {
      // Any answer that holds the pack will do, as a new pack has no older version to be mistaken
      // for.
      await whenAppViewReady(agent, created.uri, pack => typeof pack?.uri === 'string')
      await invalidateActorStarterPacksQuery({queryClient, did: agent.assertDid})
      onSuccess(created)
    },
    onError(error) {
      // It can stand all the same.
      if (agent.did) void invalidateActorStarterPacksQuery({queryClient, did: agent.did})
      onError(error)
    },
  })
}

export function useEditStarterPackMutation({onSuccess, onError}: Callbacks<void>) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn({
      name,
      description,
      profiles,
      feeds = [],
      currentStarterPack: {uri, list},
      currentListItems,
    }: Content & {currentStarterPack: StarterPackView; currentListItems: ListItemView[]}) {
      // The members hang on the list, so without it there is nothing to add them to.
      if (!list) throw new Error('The starter pack has lost its list')
      const descriptionFacets = await facetsOf(agent, description)
      const texts = {name, description, descriptionFacets}
      // With a and b present and b and c wanted, c is added, a's item is deleted, and b's item
      // stays untouched.
      const wanted = new Set(profiles.map(({did}) => did))
      const present = new Set(currentListItems.map(({subject}) => subject.did))
      await addMembers(
        agent,
        list.uri,
        [...wanted].filter(did => !present.has(did)),
      )
      // Keeps the items, not just the ids, because a deletion needs the address of the item
      // record.
      const gone = currentListItems.filter(({subject}) => !wanted.has(subject.did))
      await writeAll(
        agent,
        gone.map(item => agent.deletionOf(item.uri)),
      )
      // The list carries the same name and description as the pack, so both records are rewritten.
      await rewrite(agent, list.uri, texts)
      // Feeds left out of the input became an empty array above, so the pack then loses those it
      // had.
      const cid = await rewrite(agent, uri, {...texts, feeds: feeds.map(addressOf)})
      // The pack and its items are separate records and can show up at different times. The new
      // `cid` proves the text and feeds, the count the members.
      await whenAppViewReady(
        agent,
        uri,
        pack => pack?.cid === cid && pack.list?.listItemCount === wanted.size,
      )
    },
    async onSuccess(_, {currentStarterPack: {uri, list}}) {
      const did = agent.assertDid
      // Pack, list, members and the account's overview are cached under separate keys, and each
      // can show something that was edited.
      await Promise.all([
        invalidateStarterPack({queryClient, did, rkey: new AtUri(uri).rkey}),
        list && queryClient.invalidateQueries({queryKey: listKey(list.uri)}),
        list && invalidateListMembersQuery({queryClient, uri: list.uri}),
        invalidateActorStarterPacksQuery({queryClient, did}),
      ])
      onSuccess()
    },
    onError,
  })
}

export function useDeleteStarterPackMutation({onSuccess, onError}: Callbacks<void>) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn({listUri, rkey}: {listUri?: string; rkey: string}) {
      if (!agent.did) throw new Error('Requires signed in user')
      // The list goes first. If that fails, the pack is still there and the deletion can be tried
      // again.
      if (listUri) await agent.deleteRecord(listUri)
      await agent.deleteRecord(createStarterPackUri({did: agent.did, rkey}))
    },
    async onSuccess(_, {listUri, rkey}) {
      const did = agent.assertDid
      // Here success is that no pack comes back, so a read that fails ends the wait too.
      await whenAppViewReady(agent, createStarterPackUri({did, rkey}), pack => !pack)
      if (listUri) await invalidateListMembersQuery({queryClient, uri: listUri})
      await invalidateActorStarterPacksQuery({queryClient, did})
      await invalidateStarterPack({queryClient, did, rkey})
      onSuccess()
    },
    onError,
  })
}

/**
 * Callers may pass whole feed views; only the address belongs in the record and in the wish that
 * is compared.
 */
const addressOf = ({uri}: {uri: string}) => ({uri})

/**
 * Finds the links and mentions in a description. Without one, or with an empty one, it gives
 * undefined, which also clears old facets when a pack is edited.
 */
async function facetsOf(agent: Agent, description: string | undefined) {
  if (!description) return
  const text = new RichText({text: description})
  await detectForSure(agent, text)
  return stripInvalidMentions(text).facets
}

interface NewList extends Omit<Content, 'feeds'> {
  descriptionFacets?: Facet[]
  agent: Agent
}

/** The list that holds a pack's people. */
export async function createStarterPackList({agent, profiles, ...texts}: NewList) {
  const purpose = 'app.zudi.graph.defs#referencelist'
  const list = await agent.createRecord(LIST, {...texts, purpose})
  // One item for each person: a, b, a gives two. The list must exist first, as each item names its
  // address.
  await addMembers(agent, list.uri, [...new Set(profiles.map(({did}) => did))])
  return list
}

/**
 * Builds one create operation for each person, each with a fresh key, and hands them to `writeAll`
 * together. It doesn't look for people already in the list; callers pass only new ones.
 */
const addMembers = (agent: Agent, list: string, dids: string[]) =>
  writeAll(
    agent,
    dids.map(subject => ({
      $type: 'com.atproto.repo.applyWrites#create',
      collection: ITEM,
      rkey: nextTid(),
      value: {$type: ITEM, subject, list, createdAt: new Date().toISOString()},
    })),
  )

/** Changes some fields of an own record and keeps the others. Gives the mark of what is written now. */
async function rewrite(agent: Agent, uri: string, fields: Partial<StarterPack>) {
  // `putRecord` replaces the whole record, so the present one is read first and the new fields are
  // laid over it. Fields not named stay, but one given as undefined overrides the old value: that
  // is how a removed description goes away.
  const {collection, rkey} = new AtUri(uri)
  // The repo is that of the signed-in account, whatever the address says, so `uri` must name one
  // of its own records.
  const place = {repo: agent.assertDid, collection, rkey}
  const {data} = await agent.call('com.atproto.repo.getRecord', place)
  const record = {...(data.value as object), ...fields}
  return (await agent.call('com.atproto.repo.putRecord', {...place, record})).data.cid
}

/**
 * Waits until the network's service shows a change of a pack, for about five seconds at most. A read
 * that fails gives no pack.
 */
const whenAppViewReady = (
  agent: Agent,
  starterPack: string,
  accept: (pack: StarterPackView | undefined) => boolean,
) =>
  until(
    5,
    1000,
    answer => accept(answer?.data.starterPack),
    () => agent.call('app.zudi.graph.getStarterPack', {starterPack}),
  )
