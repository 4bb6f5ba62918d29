/*
 * Describes the relations between accounts: follows, blocks, lists, starter packs and
 * verifications, with the views and calls around them. Each relation is a small record of its own,
 * so undoing one means deleting that record; mutes have no record here and go through procedures
 * instead. A list does not hold its members: every membership is a separate `ListItem` that points
 * to the list by address, and a starter pack in turn points to a list. Views join these pieces
 * together again for reading.
 */
import type {ProfileView, ProfileViewBasic} from './actor'
import type {GeneratorView} from './feed'
import type {Label, SelfLabels} from './label'
import type {Paging, Procedure, Query} from './method'
import type {BlobRef, StrongRef} from './repo'
import type {Facet} from './richtext'

export interface Follow {
  $type: 'app.zudi.graph.follow'
  /**
   * A string naming the followed account, not a `StrongRef` as in a like: an account is followed,
   * not one version of a record.
   */
  subject: string
  via?: StrongRef
  createdAt: string
}

export interface Block {
  $type: 'app.zudi.graph.block'
  subject: string
  createdAt: string
}

/**
 * The purpose decides what a list is for, yet the shape stays the same. Other strings are
 * accepted, so handle an unknown purpose.
 */
export type ListPurpose =
  | 'app.zudi.graph.defs#modlist'
  | 'app.zudi.graph.defs#curatelist'
  | 'app.zudi.graph.defs#referencelist'
  | (string & {})

export interface List {
  $type: 'app.zudi.graph.list'
  purpose: ListPurpose
  name: string
  description?: string
  descriptionFacets?: Facet[]
  avatar?: BlobRef
  labels?: SelfLabels
  createdAt: string
}

/** One account's place in a list. */
export interface ListItem {
  $type: 'app.zudi.graph.listitem'
  subject: string
  /**
   * Address of the `List` record. Renaming the list leaves its items untouched, because they do
   * not copy its name.
   */
  list: string
  createdAt: string
}

/** Blocks everybody in a moderation list. */
export interface ListBlock {
  $type: 'app.zudi.graph.listblock'
  /**
   * The address of a list, whereas `subject` in `Block` names an account.
   */
  subject: string
  createdAt: string
}

export interface StarterPack {
  $type: 'app.zudi.graph.starterpack'
  name: string
  description?: string
  descriptionFacets?: Facet[]
  /**
   * The pack's accounts are not stored here; they are the items of the list at this address.
   */
  list: string
  feeds?: {uri: string}[]
  createdAt: string
}

/**
 * Copies the subject's `handle` and `displayName` as they were when it was written. Later changes
 * to the profile do not alter these, so the two can drift apart.
 */
export interface Verification {
  $type: 'app.zudi.graph.verification'
  subject: string
  handle: string
  displayName: string
  createdAt: string
}

export interface ListViewerState {
  /**
   * A boolean, unlike `blocked` below: a mute is lifted with `unmuteActorList` and the list's
   * address, but lifting a block needs the address of the block record.
   */
  muted?: boolean
  /** The address of the account's own block of the list. */
  blocked?: string
}

/**
 * The short form lacks `creator` and the description, and its `indexedAt` may be absent, so it
 * cannot stand in for a `ListView`.
 */
export interface ListViewBasic {
  $type?: 'app.zudi.graph.defs#listViewBasic'
  uri: string
  cid: string
  name: string
  purpose: ListPurpose
  avatar?: string
  listItemCount?: number
  labels?: Label[]
  viewer?: ListViewerState
  indexedAt?: string
}

export interface ListView {
  $type?: 'app.zudi.graph.defs#listView'
  uri: string
  cid: string
  creator: ProfileView
  name: string
  purpose: ListPurpose
  description?: string
  descriptionFacets?: Facet[]
  avatar?: string
  listItemCount?: number
  labels?: Label[]
  viewer?: ListViewerState
  indexedAt: string
}

export interface ListItemView {
  $type?: 'app.zudi.graph.defs#listItemView'
  /**
   * Address of the membership record, not of the account or the list. This is the one to delete
   * when taking the account out.
   */
  uri: string
  subject: ProfileView
}

export interface StarterPackViewBasic {
  $type?: 'app.zudi.graph.defs#starterPackViewBasic'
  uri: string
  cid: string
  /**
   * The pack's name and description have no fields in this view; they are inside this record,
   * whose `$type` has to be checked first.
   */
  record: unknown
  creator: ProfileViewBasic
  listItemCount?: number
  joinedWeekCount?: number
  joinedAllTimeCount?: number
  labels?: Label[]
  indexedAt: string
}

export interface StarterPackView {
  $type?: 'app.zudi.graph.defs#starterPackView'
  uri: string
  cid: string
  record: unknown
  creator: ProfileViewBasic
  list?: ListViewBasic
  /**
   * A sample, so its length says nothing about how many accounts the list has.
   */
  listItemsSample?: ListItemView[]
  feeds?: GeneratorView[]
  joinedWeekCount?: number
  joinedAllTimeCount?: number
  labels?: Label[]
  indexedAt: string
}

/**
 * The part shared by the follow calls. `getFollows` adds `follows` to it and `getFollowers` adds
 * `followers`, so `subject` is the account asked about and the added list holds the others.
 */
interface Follows {
  subject: ProfileView
  cursor?: string
}

export interface GraphTypes {
  'app.zudi.graph.follow': Follow
  'app.zudi.graph.block': Block
  'app.zudi.graph.list': List
  'app.zudi.graph.listitem': ListItem
  'app.zudi.graph.listblock': ListBlock
  'app.zudi.graph.starterpack': StarterPack
  'app.zudi.graph.verification': Verification
  'app.zudi.graph.defs#listViewBasic': ListViewBasic
  'app.zudi.graph.defs#listView': ListView
  'app.zudi.graph.defs#listItemView': ListItemView
  'app.zudi.graph.defs#starterPackViewBasic': StarterPackViewBasic
  'app.zudi.graph.defs#starterPackView': StarterPackView
}

/**
 * `purposes` takes the short names `modlist` and `curatelist`, not the full `ListPurpose` strings.
 * In `getListsWithMembership` an absent `listItem` means the account is not in that list; when
 * present, its `uri` is the record to delete. `getStarterPack` answers with the full view, while
 * `getStarterPacks` gives basic ones.
 */
export interface GraphMethods {
  'app.zudi.graph.getFollows': Query<{actor: string} & Paging, Follows & {follows: ProfileView[]}>
  'app.zudi.graph.getFollowers': Query<
    {actor: string} & Paging,
    Follows & {followers: ProfileView[]}
  >
  'app.zudi.graph.getKnownFollowers': Query<
    {actor: string} & Paging,
    Follows & {followers: ProfileView[]}
  >
  'app.zudi.graph.getSuggestedFollowsByActor': Query<
    {actor: string},
    {suggestions: ProfileView[]; isFallback?: boolean; recId?: number}
  >
  'app.zudi.graph.getBlocks': Query<Paging, {cursor?: string; blocks: ProfileView[]}>
  'app.zudi.graph.getMutes': Query<Paging, {cursor?: string; mutes: ProfileView[]}>
  'app.zudi.graph.muteActor': Procedure<{actor: string}>
  'app.zudi.graph.unmuteActor': Procedure<{actor: string}>
  'app.zudi.graph.muteActorList': Procedure<{list: string}>
  'app.zudi.graph.unmuteActorList': Procedure<{list: string}>
  'app.zudi.graph.muteThread': Procedure<{root: string}>
  'app.zudi.graph.unmuteThread': Procedure<{root: string}>
  'app.zudi.graph.getList': Query<
    {list: string} & Paging,
    {cursor?: string; list: ListView; items: ListItemView[]}
  >
  'app.zudi.graph.getLists': Query<
    {actor: string; purposes?: ('modlist' | 'curatelist')[]} & Paging,
    {cursor?: string; lists: ListView[]}
  >
  'app.zudi.graph.getListMutes': Query<Paging, {cursor?: string; lists: ListView[]}>
  'app.zudi.graph.getListBlocks': Query<Paging, {cursor?: string; lists: ListView[]}>
  'app.zudi.graph.getListsWithMembership': Query<
    {actor: string; purposes?: ('modlist' | 'curatelist')[]} & Paging,
    {cursor?: string; listsWithMembership: {list: ListView; listItem?: ListItemView}[]}
  >
  'app.zudi.graph.getStarterPack': Query<{starterPack: string}, {starterPack: StarterPackView}>
  'app.zudi.graph.getStarterPacks': Query<{uris: string[]}, {starterPacks: StarterPackViewBasic[]}>
  'app.zudi.graph.getActorStarterPacks': Query<
    {actor: string} & Paging,
    {cursor?: string; starterPacks: StarterPackViewBasic[]}
  >
  'app.zudi.graph.getStarterPacksWithMembership': Query<
    {actor: string} & Paging,
    {
      cursor?: string
      /**
       * As with lists, `listItem` is present just for packs whose list contains the account.
       */
      starterPacksWithMembership: {starterPack: StarterPackView; listItem?: ListItemView}[]
    }
  >
  'app.zudi.graph.searchStarterPacks': Query<
    {q: string} & Paging,
    {cursor?: string; starterPacks: StarterPackViewBasic[]}
  >
}
