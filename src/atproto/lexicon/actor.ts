/*
 * Describes the data exchanged about accounts: profiles as the service shows them, the records an
 * account stores, and the entries of its preferences. These are types alone, so nothing here
 * checks a response at run time. ActorMethods ties method names to parameters and results, and
 * ActorTypes ties $type strings to interfaces. Unions that end in (string & {}) accept any string
 * while editors still suggest the known words, so code that reads them needs a branch for the
 * rest.
 */
import type {ExternalEmbed, ExternalView} from './embed'
import type {PostgateRule, ThreadgateRule} from './feed'
import type {ListViewBasic, StarterPackViewBasic} from './graph'
import type {Label, SelfLabels} from './label'
import type {Nothing, Paging, Procedure, Query} from './method'
import type {ActivitySubscription} from './notification'
import type {BlobRef, StrongRef} from './repo'

/** What stands between the signed-in account and another one. */
export interface ActorViewerState {
  $type?: 'app.zudi.actor.defs#viewerState'
  muted?: boolean
  mutedByList?: ListViewBasic
  blockedBy?: boolean
  /** The address of the account's own block record. */
  blocking?: string
  blockingByList?: ListViewBasic
  /** The address of the account's own follow record. */
  following?: string
  followedBy?: string
  /**
   * These followers are profiles that can carry a viewer of their own, so the type nests without a
   * fixed depth.
   */
  knownFollowers?: {count: number; followers: ProfileViewBasic[]}
  activitySubscription?: ActivitySubscription
}

export interface VerificationView {
  issuer: string
  uri: string
  /**
   * An entry can be listed and still be false here, so a non-empty list of verifications proves
   * nothing by itself.
   */
  isValid: boolean
  createdAt: string
}

export interface VerificationState {
  $type?: 'app.zudi.actor.defs#verificationState'
  verifications: VerificationView[]
  verifiedStatus: 'valid' | 'invalid' | 'none' | (string & {})
  trustedVerifierStatus: 'valid' | 'invalid' | 'none' | (string & {})
}

export interface StatusView {
  $type?: 'app.zudi.actor.defs#statusView'
  uri?: string
  cid?: string
  status: 'app.zudi.actor.status#live' | (string & {})
  /**
   * Left unknown, so its shape has to be checked before a field is read.
   */
  record: unknown
  embed?: ExternalView
  labels?: Label[]
  expiresAt?: string
  isActive?: boolean
  isDisabled?: boolean
}

export interface ProfileAssociated {
  $type?: 'app.zudi.actor.defs#profileAssociated'
  lists?: number
  feedgens?: number
  starterPacks?: number
  labeler?: boolean
  chat?: {allowIncoming: 'all' | 'following' | 'none' | (string & {})}
  activitySubscription?: {allowSubscriptions: 'followers' | 'mutuals' | 'none' | (string & {})}
}

/**
 * The fields shared by the three profile views. Only the DID and the handle are sure to be there,
 * and the DID is the one to use as a key, as an account can change its handle.
 */
interface ProfileBase {
  did: string
  handle: string
  displayName?: string
  pronouns?: string
  avatar?: string
  associated?: ProfileAssociated
  viewer?: ActorViewerState
  labels?: Label[]
  createdAt?: string
  verification?: VerificationState
  status?: StatusView
}

/**
 * Adds nothing but its own $type, yet a ProfileView isn't assignable to it, because the two
 * literal names conflict.
 */
export interface ProfileViewBasic extends ProfileBase {
  $type?: 'app.zudi.actor.defs#profileViewBasic'
}

export interface ProfileView extends ProfileBase {
  $type?: 'app.zudi.actor.defs#profileView'
  description?: string
  indexedAt?: string
}

export interface ProfileViewDetailed extends ProfileBase {
  $type?: 'app.zudi.actor.defs#profileViewDetailed'
  description?: string
  website?: string
  banner?: string
  followersCount?: number
  followsCount?: number
  postsCount?: number
  joinedViaStarterPack?: StarterPackViewBasic
  indexedAt?: string
  pinnedPost?: StrongRef
}

/**
 * Without narrowing, only $type and the fields of ProfileBase can be read. Narrowing by $type
 * misses views that came without it.
 */
export type AnyProfileView = ProfileViewBasic | ProfileView | ProfileViewDetailed

/** The record "self" of an account. */
export interface Profile {
  $type: 'app.zudi.actor.profile'
  displayName?: string
  description?: string
  pronouns?: string
  website?: string
  /**
   * The record refers to uploaded blobs, while the views have strings under these names, so a view
   * can't be written back as a record.
   */
  avatar?: BlobRef
  banner?: BlobRef
  labels?: SelfLabels
  joinedViaStarterPack?: StrongRef
  pinnedPost?: StrongRef
  createdAt?: string
}

/** The record "self" that says what an account is doing now. */
export interface Status {
  $type: 'app.zudi.actor.status'
  status: 'app.zudi.actor.status#live' | (string & {})
  embed?: ExternalEmbed
  /**
   * The record states a length in minutes; StatusView has a point in time instead, expiresAt.
   */
  durationMinutes?: number
  createdAt: string
}

/**
 * Closed, unlike the visibility in ContentLabelPref: a stored value has to be narrowed, and "show"
 * mapped to "ignore", before it fits.
 */
export type LabelPreference = 'ignore' | 'warn' | 'hide'

export interface AdultContentPref {
  $type: 'app.zudi.actor.defs#adultContentPref'
  enabled: boolean
}

/**
 * One entry is about one label, for one labeler or for all, so a list can hold many with this
 * $type. A lookup has to compare labelerDid and label together.
 */
export interface ContentLabelPref {
  $type: 'app.zudi.actor.defs#contentLabelPref'
  /** Absent for a setting that holds for every labeler. */
  labelerDid?: string
  label: string
  /** "show" is an older word for "ignore". */
  visibility: LabelPreference | 'show' | (string & {})
}

export interface SavedFeed {
  $type?: 'app.zudi.actor.defs#savedFeed'
  /**
   * The saved feeds in built-in-feeds.ts have no id, so one must be added before they fit this
   * type.
   */
  id: string
  type: 'feed' | 'list' | 'timeline' | (string & {})
  /** The address of the feed or list, or the name of a timeline ("following"). */
  value: string
  pinned: boolean
}

export interface SavedFeedsPrefV2 {
  $type: 'app.zudi.actor.defs#savedFeedsPrefV2'
  /**
   * Pinned and unpinned feeds share this list and differ by their flag, whereas SavedFeedsPref has
   * a separate list of strings for each.
   */
  items: SavedFeed[]
}

/** The older form of the saved feeds, still read by other apps. */
export interface SavedFeedsPref {
  $type: 'app.zudi.actor.defs#savedFeedsPref'
  pinned: string[]
  saved: string[]
  timelineIndex?: number
}

/**
 * The thresholds nest: a declared age of 17 gives true, true and false. An absent flag is not the
 * same as false.
 */
export interface DeclaredAge {
  isOverAge13?: boolean
  isOverAge16?: boolean
  isOverAge18?: boolean
}

export interface PersonalDetailsPref {
  $type: 'app.zudi.actor.defs#personalDetailsPref'
  birthDate?: string
}

/** Written by the service from the birth date; an app only reads it. */
export interface DeclaredAgePref extends DeclaredAge {
  $type: 'app.zudi.actor.defs#declaredAgePref'
}

/**
 * The feed field tells entries apart, so several with this $type can stand in one list.
 */
export interface FeedViewPref {
  $type: 'app.zudi.actor.defs#feedViewPref'
  /** The feed that this is about; "home" for the main one. */
  feed: string
  hideReplies?: boolean
  hideRepliesByUnfollowed?: boolean
  /**
   * A number among flags: 0 is a value of its own, which a truthiness check would take for absent.
   */
  hideRepliesByLikeCount?: number
  hideReposts?: boolean
  hideQuotePosts?: boolean
  /**
   * The prefix is part of the stored name, so renaming the field would lose the setting.
   */
  lab_mergeFeedEnabled?: boolean
}

export interface ThreadViewPref {
  $type: 'app.zudi.actor.defs#threadViewPref'
  sort?: 'oldest' | 'newest' | 'most-likes' | 'random' | 'hotness' | 'top' | (string & {})
  prioritizeFollowedUsers?: boolean
  lab_treeViewEnabled?: boolean
}

export interface InterestsPref {
  $type: 'app.zudi.actor.defs#interestsPref'
  tags: string[]
}

type MutedWordTarget = 'content' | 'tag' | (string & {})

export interface MutedWord {
  $type?: 'app.zudi.actor.defs#mutedWord'
  /** Absent on words that were muted before words had ids. */
  id?: string
  value: string
  targets: MutedWordTarget[]
  actorTarget?: 'all' | 'exclude-following' | (string & {})
  expiresAt?: string
}

export interface MutedWordsPref {
  $type: 'app.zudi.actor.defs#mutedWordsPref'
  items: MutedWord[]
}

export interface HiddenPostsPref {
  $type: 'app.zudi.actor.defs#hiddenPostsPref'
  items: string[]
}

export interface LabelersPref {
  $type: 'app.zudi.actor.defs#labelersPref'
  /**
   * Objects rather than plain DIDs: acceptLabelersHeader takes strings, so did has to be picked
   * out first.
   */
  labelers: {did: string}[]
}

export interface ProgressGuide {
  $type?: 'app.zudi.actor.defs#zudiAppProgressGuide'
  guide: string
}

/** The state of a one-time notice. */
export interface Nux {
  $type?: 'app.zudi.actor.defs#nux'
  id: string
  completed: boolean
  /**
   * Plain text, so structured state has to be serialised before it is stored.
   */
  data?: string
  expiresAt?: string
}

/**
 * One entry bundles three separate parts, so a change to one has to carry the others over.
 */
export interface AppStatePref {
  $type: 'app.zudi.actor.defs#zudiAppStatePref'
  activeProgressGuide?: ProgressGuide
  queuedNudges?: string[]
  nuxs?: Nux[]
}

export interface PostInteractionSettingsPref {
  $type: 'app.zudi.actor.defs#postInteractionSettingsPref'
  threadgateAllowRules?: ThreadgateRule[]
  postgateEmbeddingRules?: PostgateRule[]
}

export interface VerificationPrefs {
  $type: 'app.zudi.actor.defs#verificationPrefs'
  hideBadges: boolean
}

export interface LiveEventPreferences {
  $type: 'app.zudi.actor.defs#liveEventPreferences'
  hiddenFeedIds?: string[]
  hideAllFeeds?: boolean
}

/** The kinds of entries that this client reads. Lists hold others too, which are kept as they are. */
export type Preference =
  | AdultContentPref
  | ContentLabelPref
  | SavedFeedsPrefV2
  | SavedFeedsPref
  | PersonalDetailsPref
  | DeclaredAgePref
  | FeedViewPref
  | ThreadViewPref
  | InterestsPref
  | MutedWordsPref
  | HiddenPostsPref
  | LabelersPref
  | AppStatePref
  | PostInteractionSettingsPref
  | VerificationPrefs
  | LiveEventPreferences

/**
 * Each key repeats the $type literal of its interface. The compiler doesn't compare the two, so a
 * renamed type needs a change in both places.
 */
export interface ActorTypes {
  'app.zudi.actor.profile': Profile
  'app.zudi.actor.status': Status
  'app.zudi.actor.defs#profileViewBasic': ProfileViewBasic
  'app.zudi.actor.defs#profileView': ProfileView
  'app.zudi.actor.defs#profileViewDetailed': ProfileViewDetailed
  'app.zudi.actor.defs#statusView': StatusView
  'app.zudi.actor.defs#verificationState': VerificationState
  'app.zudi.actor.defs#savedFeed': SavedFeed
  'app.zudi.actor.defs#mutedWord': MutedWord
  'app.zudi.actor.defs#nux': Nux
  'app.zudi.actor.defs#zudiAppProgressGuide': ProgressGuide
  'app.zudi.actor.defs#adultContentPref': AdultContentPref
  'app.zudi.actor.defs#contentLabelPref': ContentLabelPref
  'app.zudi.actor.defs#savedFeedsPrefV2': SavedFeedsPrefV2
  'app.zudi.actor.defs#savedFeedsPref': SavedFeedsPref
  'app.zudi.actor.defs#personalDetailsPref': PersonalDetailsPref
  'app.zudi.actor.defs#declaredAgePref': DeclaredAgePref
  'app.zudi.actor.defs#feedViewPref': FeedViewPref
  'app.zudi.actor.defs#threadViewPref': ThreadViewPref
  'app.zudi.actor.defs#interestsPref': InterestsPref
  'app.zudi.actor.defs#mutedWordsPref': MutedWordsPref
  'app.zudi.actor.defs#hiddenPostsPref': HiddenPostsPref
  'app.zudi.actor.defs#labelersPref': LabelersPref
  'app.zudi.actor.defs#zudiAppStatePref': AppStatePref
  'app.zudi.actor.defs#postInteractionSettingsPref': PostInteractionSettingsPref
  'app.zudi.actor.defs#verificationPrefs': VerificationPrefs
  'app.zudi.actor.defs#liveEventPreferences': LiveEventPreferences
}

/**
 * Queries name their parameters first and their result second; putPreferences names no result.
 * With the limit of 25, the profiles of 60 accounts take three calls of getProfiles: 25, 25 and
 * 10.
 */
export interface ActorMethods {
  'app.zudi.actor.getPreferences': Query<Nothing, {preferences: Preference[]}>
  'app.zudi.actor.putPreferences': Procedure<{preferences: Preference[]}>
  'app.zudi.actor.getProfile': Query<{actor: string}, ProfileViewDetailed>
  /** At most 25 accounts a call. */
  'app.zudi.actor.getProfiles': Query<{actors: string[]}, {profiles: ProfileViewDetailed[]}>
  'app.zudi.actor.getSuggestions': Query<
    Paging,
    {cursor?: string; actors: ProfileView[]; recId?: number}
  >
  'app.zudi.actor.searchActors': Query<
    {q?: string} & Paging,
    {cursor?: string; actors: ProfileView[]}
  >
  'app.zudi.actor.searchActorsTypeahead': Query<
    {q?: string; limit?: number},
    {actors: ProfileViewBasic[]}
  >
}
