/*
 * Builds the views of feeds, lists, starter packs and labelers, and fetches their records by uri.
 * The fuller views spread the basic ones and add to them, so a change to a basic view reaches
 * both. Fields about the viewer are left undefined for guests. The functions only read from the
 * world, and counts are taken anew on each call.
 */
import type {Profile} from '@/atproto/lexicon/actor'
import type {Generator, GeneratorView} from '@/atproto/lexicon/feed'
import type {
  List,
  ListItemView,
  ListView,
  ListViewBasic,
  StarterPack,
  StarterPackView,
  StarterPackViewBasic,
} from '@/atproto/lexicon/graph'
import type {LabelerService, LabelerView, LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {XrpcError} from '../http/errors'
import {type Stored, typed} from '../world/repos'
import type {World} from '../world/world'
import type {Viewer} from './viewer'

/**
 * Caps only the sample in a starter pack's view; `listItemCount` still gives the full number.
 */
const LIST_SAMPLE = 12

/** A record of a kind; `missing` is what the caller hears when there is none. */
function recordAt<Value>(viewer: Viewer, uri: string, collection: string, missing: string) {
  const stored = viewer.world.repos.get(uri)
  // A missing record and one of another collection get the same error. The check also justifies
  // the `typed` call below, which takes the record to be of the wanted kind.
  if (stored?.collection !== collection) throw new XrpcError('InvalidRequest', missing)
  return typed<Value>(stored)
}

export const listAt = (viewer: Viewer, uri: string) =>
  recordAt<List>(viewer, uri, 'app.zudi.graph.list', `List not found: ${uri}`)

export const generatorAt = (viewer: Viewer, uri: string) =>
  recordAt<Generator>(viewer, uri, 'app.zudi.feed.generator', 'could not find feed')

export const starterPackAt = (viewer: Viewer, uri: string) =>
  recordAt<StarterPack>(viewer, uri, 'app.zudi.graph.starterpack', 'Starter pack not found')

export function generatorView(viewer: Viewer, feed: Stored<Generator>): GeneratorView {
  // Two DIDs meet here: `did` is the account whose repo holds the record and becomes the creator,
  // while `value.did` is the one the record states for the generator.
  const {uri, cid, did, value, indexedAt} = feed
  const {likes} = viewer.world.network
  return {
    uri,
    cid,
    did: value.did,
    creator: viewer.person(did),
    displayName: value.displayName,
    description: value.description,
    descriptionFacets: value.descriptionFacets,
    avatar: value.avatar && viewer.image(did, value.avatar, 'avatar'),
    likeCount: likes.to(uri).size + (viewer.world.network.strangers.get(uri)?.likes ?? 0),
    acceptsInteractions: value.acceptsInteractions,
    labels: viewer.labels(uri, did, value.labels, indexedAt),
    viewer: viewer.did ? {like: likes.get(viewer.did, uri)?.uri} : undefined,
    contentMode: value.contentMode,
    indexedAt,
  }
}

export function listBasic(viewer: Viewer, list: Stored<List>): ListViewBasic {
  const {uri, cid, did, value, indexedAt} = list
  const {repos, network} = viewer.world
  // The viewer's own block record for this list. Its uri is returned, not just a flag, so the
  // caller can tell which record to delete to unblock.
  const block = repos
    .list(viewer.did, 'app.zudi.graph.listblock')
    .find(record => record.value.subject === uri)
  return {
    uri,
    cid,
    name: value.name,
    purpose: value.purpose,
    avatar: value.avatar && viewer.image(did, value.avatar, 'avatar'),
    listItemCount: network.members.from(uri).size,
    labels: viewer.labels(uri, did, value.labels, indexedAt),
    viewer: viewer.did
      ? {muted: Boolean(viewer.privately?.listMutes.has(uri)), blocked: block?.uri}
      : undefined,
    indexedAt,
  }
}

export function listView(viewer: Viewer, list: Stored<List>): ListView {
  const {description, descriptionFacets} = list.value
  // Later keys win over the spread, so the undefined `$type` replaces whatever the basic view
  // might bring along.
  return {
    ...listBasic(viewer, list),
    $type: undefined,
    indexedAt: list.indexedAt,
    creator: viewer.person(list.did),
    description,
    descriptionFacets,
  }
}

export function listItems(viewer: Viewer, list: string): ListItemView[] {
  // A new array on every call, which callers may reverse or slice freely. `uri` is that of the
  // membership record, the one to delete when removing the person from the list.
  const members = [...viewer.world.network.members.from(list)]
  return members.map(([did, {uri}]) => ({uri, subject: viewer.person(did)}))
}

function joinedWith({accounts, repos, network}: World, pack: string): number {
  const known = accounts.all().filter(({did}) => {
    const profile = repos.get(`at://${did}/app.zudi.actor.profile/self`)?.value as
      | Profile
      | undefined
    return profile?.joinedViaStarterPack?.uri === pack
  })
  // Profiles that name the pack are counted and added to a bare number kept for it: two such
  // profiles and a crowd of 40 give 42.
  return known.length + (network.crowds.get(pack) ?? 0)
}

export function starterPackBasic(viewer: Viewer, pack: Stored<StarterPack>): StarterPackViewBasic {
  // Members are counted through the list that the pack refers to, since they aren't linked to the
  // pack's own uri.
  return {
    uri: pack.uri,
    cid: pack.cid,
    record: pack.value,
    creator: viewer.basic(pack.did),
    listItemCount: viewer.world.network.members.from(pack.value.list).size,
    joinedWeekCount: 0,
    joinedAllTimeCount: joinedWith(viewer.world, pack.uri),
    labels: [],
    indexedAt: pack.indexedAt,
  }
}

export function starterPackView(viewer: Viewer, pack: Stored<StarterPack>): StarterPackView {
  const {repos} = viewer.world
  // If the list is gone, `list` and `listItemsSample` are undefined and the rest of the pack is
  // still shown.
  const list = repos.get(pack.value.list)
  // `generatorAt` throws for a missing record, so feeds that no longer exist are removed first;
  // otherwise one of them would make the whole pack fail.
  const feeds = (pack.value.feeds ?? []).filter(({uri}) => repos.get(uri))
  return {
    ...starterPackBasic(viewer, pack),
    $type: undefined,
    list: list && listBasic(viewer, typed<List>(list)),
    listItemsSample: list && listItems(viewer, list.uri).slice(0, LIST_SAMPLE),
    feeds: feeds.map(({uri}) => generatorView(viewer, generatorAt(viewer, uri))),
  }
}

export function labelerView(viewer: Viewer, labeler: Stored<LabelerService>): LabelerView {
  const {uri, cid, did, indexedAt} = labeler
  const {likes} = viewer.world.network
  // Likes are counted from records alone, without the extra numbers that `generatorView` adds.
  return {
    uri,
    cid,
    creator: viewer.person(did),
    likeCount: likes.to(uri).size,
    viewer: viewer.did ? {like: likes.get(viewer.did, uri)?.uri} : undefined,
    labels: [],
    indexedAt,
  }
}

export function labelerDetailed(
  viewer: Viewer,
  labeler: Stored<LabelerService>,
): LabelerViewDetailed {
  // These fields are passed on from the record as they are, so those it leaves out are undefined
  // in the view.
  const {policies, reasonTypes, subjectTypes, subjectCollections} = labeler.value
  return {
    ...labelerView(viewer, labeler),
    $type: undefined,
    policies,
    reasonTypes,
    subjectTypes,
    subjectCollections,
  }
}
