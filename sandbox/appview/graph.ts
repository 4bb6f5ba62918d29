/*
 * Answers requests about follows, blocks, mutes, lists and starter packs out of the records and
 * private state kept in the world. A typical reader makes a viewer from the call, gathers DIDs or
 * records, cuts them with `pageBy` and then builds views for that page. The mute handlers change
 * only the caller's private state, which the post views and notifications consult later. Removals
 * skip the existence checks that additions may make, so a mute can be lifted after its target is
 * gone. The table at the end ties the handlers to their method names.
 */
import type {List, StarterPack} from '@/atproto/lexicon/graph'
import {plainText} from '@/lib/strings/plain'
import {XrpcError} from '../http/errors'
import {account, type Call, type Family, guest} from '../http/xrpc'
import {pageBy} from '../world/paging'
import {typed} from '../world/repos'
import {suggestions} from './actor'
import {
  listAt,
  listItems,
  listView,
  starterPackAt,
  starterPackBasic,
  starterPackView,
} from './things'
import {type Viewer, viewerOf} from './viewer'

/** A page of people, newest link first; those who can't be shown are left out. */
export function people(viewer: Viewer, call: Call, dids: Iterable<string>) {
  // Spreading makes a copy, so `reverse` leaves the network's own order alone. Hidden people are
  // dropped before paging, which keeps them from taking up places on a page. A DID without an
  // account has no status and therefore stays in.
  const shown = [...dids]
    .reverse()
    .filter(did => !viewer.world.accounts.get(did)?.status && !viewer.isBlockedEitherWay(did))
  const page = pageBy(shown, call.input, did => did)
  return {people: page.items.map(did => viewer.person(did)), cursor: page.cursor}
}

/**
 * `ends` chooses which side of a link to walk, while finding the actor, filtering and paging are
 * the same for all callers. They rename `people` to the field their own reply needs and pass
 * `subject` and `cursor` through unchanged.
 */
function aroundActor(call: Call, ends: (viewer: Viewer, did: string) => Iterable<string>) {
  const viewer = viewerOf(call)
  const {did} = viewer.find(call.input.text('actor'))
  return {subject: viewer.person(did), ...people(viewer, call, ends(viewer, did))}
}

/**
 * `from(did)` holds the links going out of the actor, keyed by the DID at the other end.
 */
const getFollows = guest(call => {
  const {people: follows, ...rest} = aroundActor(call, ({world}, did) =>
    world.network.follows.from(did).keys(),
  )
  return {...rest, follows}
})

/**
 * `to(did)` is the opposite direction of `getFollows`: its keys are the accounts that link to the
 * actor.
 */
const getFollowers = guest(call => {
  const {people: followers, ...rest} = aroundActor(call, ({world}, did) =>
    world.network.follows.to(did).keys(),
  )
  return {...rest, followers}
})

/**
 * The answer depends on who asks as well as on the actor, so this needs an account where
 * `getFollowers` also serves guests.
 */
const getKnownFollowers = account(call => {
  const {people: followers, ...rest} = aroundActor(call, (viewer, did) =>
    viewer.followersKnown(did),
  )
  return {...rest, followers}
})

const getSuggestedFollowsByActor = account(call => {
  const viewer = viewerOf(call)
  const {did} = viewer.find(call.input.text('actor'))
  // The actor is only taken out of the viewer's general suggestions and doesn't otherwise
  // influence them. Removing comes before cutting, so ten remain whenever at least ten others are
  // suggested.
  const others = suggestions(viewer).filter(person => person.did !== did)
  return {suggestions: others.slice(0, 10), isFallback: false}
})

/** Blocked people are listed although they can't be seen elsewhere. */
const getBlocks = account(call => {
  const viewer = viewerOf(call)
  // `people` can't be used here: its block filter would remove exactly those this list is for.
  const blocked = [...call.world.network.blocks.from(call.viewer).keys()].reverse()
  const page = pageBy(blocked, call.input, did => did)
  return {blocks: page.items.map(did => viewer.person(did)), cursor: page.cursor}
})

const getMutes = account(call => {
  const viewer = viewerOf(call)
  // Muted people are listed without the filter of `people`, so a mute stays visible, and can be
  // lifted, even when its account has a status or is blocked.
  const muted = [...call.world.network.privateOf(call.viewer).mutes.keys()].reverse()
  const page = pageBy(muted, call.input, did => did)
  return {mutes: page.items.map(did => viewer.person(did)), cursor: page.cursor}
})

const muteActor = account(call => {
  const {did} = viewerOf(call).find(call.input.text('actor'))
  // The comparison is made after the lookup, so it is between two DIDs however the actor was named
  // in the request.
  if (did === call.viewer) throw new XrpcError('InvalidRequest', 'Cannot mute oneself')
  // Muting somebody again renews the time but not the place among the keys, so `getMutes` doesn't
  // move that person to the front.
  call.world.network.privateOf(call.viewer).mutes.set(did, new Date().toISOString())
})

const unmuteActor = account(({world, viewer, input}) => {
  // When no account is found, the text itself is taken as the DID, so that a mute can be lifted
  // although its account can't be looked up any more.
  const did = world.accounts.find(input.text('actor'))?.did ?? input.text('actor')
  world.network.privateOf(viewer).mutes.delete(did)
})

const muteActorList = account(call => {
  // `listAt` throws for a uri that isn't a list, so nothing else gets into `listMutes`.
  const {uri} = listAt(viewerOf(call), call.input.text('list'))
  call.world.network.privateOf(call.viewer).listMutes.add(uri)
})

const unmuteActorList = account(({world, viewer, input}) => {
  // The list isn't looked up here, because it may have been deleted since it was muted.
  world.network.privateOf(viewer).listMutes.delete(input.text('list'))
})

const muteThread = account(({world, viewer, input}) => {
  // This must be the uri of the thread's first post. Post views and notifications compare it with
  // the root of a reply, so the uri of a reply in the middle would mute nothing.
  world.network.privateOf(viewer).threadMutes.add(input.text('root'))
})

const unmuteThread = account(({world, viewer, input}) => {
  world.network.privateOf(viewer).threadMutes.delete(input.text('root'))
})

const getList = guest(call => {
  const viewer = viewerOf(call)
  const list = listAt(viewer, call.input.text('list'))
  // `listItems` returns a new array, so reversing it in place doesn't disturb the members. The
  // pages are keyed by the uri of the membership record, not by the member's DID.
  const newestFirst = listItems(viewer, list.uri).reverse()
  const page = pageBy(newestFirst, call.input, ({uri}) => uri)
  return {list: listView(viewer, list), items: page.items, cursor: page.cursor}
})

function lists(call: Call, uris: Iterable<string>) {
  const viewer = viewerOf(call)
  // A uri whose list is no longer known yields an empty array and so disappears before paging. The
  // order of `uris` is kept, which leaves sorting to the callers.
  const found = [...uris].flatMap(uri => call.world.network.lists.get(uri) ?? [])
  const page = pageBy(found, call.input, ({uri}) => uri)
  return {lists: page.items.map(list => listView(viewer, list)), cursor: page.cursor}
}

/** The lists of an account, without those that only hold a starter pack's people. */
function listsOf(call: Call, did: string) {
  const purposes = call.input.texts('purposes')
  return call.world.repos
    .list(did, 'app.zudi.graph.list')
    .map(list => typed<List>(list))
    .filter(({value}) => {
      // The part after "#" is compared, so a purpose ending in "#referencelist" gives
      // "referencelist". Purposes named in the request replace the default, which means that
      // reference lists are returned when asked for.
      const kind = value.purpose.split('#')[1]
      return purposes.length ? purposes.includes(kind) : kind !== 'referencelist'
    })
    .reverse()
}

const getLists = guest(call => {
  const {did} = viewerOf(call).find(call.input.text('actor'))
  return lists(
    call,
    listsOf(call, did).map(({uri}) => uri),
  )
})

const getListMutes = account(call =>
  lists(call, call.world.network.privateOf(call.viewer).listMutes),
)

const getListBlocks = account(call => {
  // List blocks are records in the caller's repo, unlike list mutes, which are private state. Only
  // the subject uris go on to `lists`, which drops those without a list.
  const blocks = call.world.repos.list(call.viewer, 'app.zudi.graph.listblock')
  return lists(
    call,
    blocks.map(({value}) => String(value.subject)),
  )
})

const getListsWithMembership = account(call => {
  const viewer = viewerOf(call)
  const {did} = viewer.find(call.input.text('actor'))
  // Two accounts are involved: the lists are the caller's own, while the membership looked up in
  // them is that of `actor`. A list without the actor still appears, with `listItem` undefined.
  const page = pageBy(listsOf(call, call.viewer), call.input, ({uri}) => uri)
  const listsWithMembership = page.items.map(list => ({
    list: listView(viewer, list),
    listItem: listItems(viewer, list.uri).find(({subject}) => subject.did === did),
  }))
  return {listsWithMembership, cursor: page.cursor}
})

/**
 * `map` has already made a new array, so `reverse` doesn't change what the repo holds.
 */
const packsOf = (call: Call, did: string) =>
  call.world.repos
    .list(did, 'app.zudi.graph.starterpack')
    .map(pack => typed<StarterPack>(pack))
    .reverse()

/**
 * Packs are grouped by account, in the order of the accounts, and not sorted by time across them.
 */
export const allStarterPacks = (call: Call) =>
  call.world.accounts.all().flatMap(({did}) => packsOf(call, did))

const getStarterPack = guest(call => {
  const viewer = viewerOf(call)
  return {
    starterPack: starterPackView(viewer, starterPackAt(viewer, call.input.text('starterPack'))),
  }
})

const getStarterPacks = guest(call => {
  const viewer = viewerOf(call)
  // `starterPackAt` throws when there is no record, so unknown uris are removed first and one of
  // them doesn't spoil the whole answer.
  const found = call.input.texts('uris', 25).filter(uri => call.world.repos.get(uri))
  return {starterPacks: found.map(uri => starterPackBasic(viewer, starterPackAt(viewer, uri)))}
})

const getActorStarterPacks = guest(call => {
  const viewer = viewerOf(call)
  const {did} = viewer.find(call.input.text('actor'))
  const page = pageBy(packsOf(call, did), call.input, ({uri}) => uri)
  return {starterPacks: page.items.map(pack => starterPackBasic(viewer, pack)), cursor: page.cursor}
})

const getStarterPacksWithMembership = account(call => {
  const viewer = viewerOf(call)
  const {did} = viewer.find(call.input.text('actor'))
  // The same split as in `getListsWithMembership`: the caller's packs, the actor's membership. A
  // pack has no members itself; they are found through the list it refers to.
  const page = pageBy(packsOf(call, call.viewer), call.input, ({uri}) => uri)
  const starterPacksWithMembership = page.items.map(pack => ({
    starterPack: starterPackView(viewer, pack),
    listItem: listItems(viewer, pack.value.list).find(({subject}) => subject.did === did),
  }))
  return {starterPacksWithMembership, cursor: page.cursor}
})

const searchStarterPacks = guest(call => {
  const viewer = viewerOf(call)
  // The query and the packs go through the same `plainText`, so they are compared in the same
  // form. The match is on a run of text, which may begin inside a word.
  const wanted = plainText(call.input.text('q'))
  const found = allStarterPacks(call).filter(({value}) =>
    plainText(`${value.name} ${value.description ?? ''}`).includes(wanted),
  )
  const page = pageBy(found, call.input, ({uri}) => uri)
  return {starterPacks: page.items.map(pack => starterPackBasic(viewer, pack)), cursor: page.cursor}
})

export const graph: Family = {
  'app.zudi.graph.getFollows': getFollows,
  'app.zudi.graph.getFollowers': getFollowers,
  'app.zudi.graph.getKnownFollowers': getKnownFollowers,
  'app.zudi.graph.getSuggestedFollowsByActor': getSuggestedFollowsByActor,
  'app.zudi.graph.getBlocks': getBlocks,
  'app.zudi.graph.getMutes': getMutes,
  'app.zudi.graph.muteActor': muteActor,
  'app.zudi.graph.unmuteActor': unmuteActor,
  'app.zudi.graph.muteActorList': muteActorList,
  'app.zudi.graph.unmuteActorList': unmuteActorList,
  'app.zudi.graph.muteThread': muteThread,
  'app.zudi.graph.unmuteThread': unmuteThread,
  'app.zudi.graph.getList': getList,
  'app.zudi.graph.getLists': getLists,
  'app.zudi.graph.getListMutes': getListMutes,
  'app.zudi.graph.getListBlocks': getListBlocks,
  'app.zudi.graph.getListsWithMembership': getListsWithMembership,
  'app.zudi.graph.getStarterPack': getStarterPack,
  'app.zudi.graph.getStarterPacks': getStarterPacks,
  'app.zudi.graph.getActorStarterPacks': getActorStarterPacks,
  'app.zudi.graph.getStarterPacksWithMembership': getStarterPacksWithMembership,
  'app.zudi.graph.searchStarterPacks': searchStarterPacks,
}
