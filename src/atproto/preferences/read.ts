/*
 * Turns the account's list of typed preference entries into one object, with defaults for much of
 * what was never set. readPreferences puts each entry through readEntry first, and every later
 * step works on the list this gives. Settings that count once are looked up by $type, where the
 * first entry wins, while feed views and label settings are collected from as many entries as
 * there are. readModeration and readSavedFeeds build the two larger parts from that same list.
 */
import {getAppLabelers} from '../labelers'
import type {
  AppStatePref,
  DeclaredAge,
  FeedViewPref,
  InterestsPref,
  LabelPreference,
  LiveEventPreferences,
  PostInteractionSettingsPref,
  Preference,
  SavedFeed,
  ThreadViewPref,
  VerificationPrefs,
} from '../lexicon/actor'
import {currentLabelName, LABELS} from '../moderation/labels'
import type {LabelerSettings, ModerationPrefs} from '../moderation/types'
import {readEntry} from './known'

/** The account's preferences as the app uses them. */
export interface Preferences {
  birthDate?: Date
  /**
   * Undefined when there is no such entry, or one that holds nothing but its $type.
   */
  declaredAge?: DeclaredAge
  moderationPrefs: ModerationPrefs
  /** By feed; "home" is the main one. Absent fields are the reader's to fill. */
  feedViewPrefs: Record<string, Omit<FeedViewPref, '$type' | 'feed'>>
  threadViewPrefs: Omit<ThreadViewPref, '$type'>
  savedFeeds: SavedFeed[]
  interests: Omit<InterestsPref, '$type'>
  zudiAppState: Omit<AppStatePref, '$type'> & {
    queuedNudges: string[]
    /**
     * The empty object type takes undefined out, as readPreferences puts an empty list where
     * nothing is stored.
     */
    nuxs: AppStatePref['nuxs'] & {}
  }
  postInteractionSettings: Omit<PostInteractionSettingsPref, '$type'>
  verificationPrefs: Omit<VerificationPrefs, '$type'>
  liveEventPreferences: Required<Omit<LiveEventPreferences, '$type'>>
}

export type PreferenceType = Preference['$type']
export type PreferenceOf<Type extends PreferenceType> = Extract<Preference, {$type: Type}>

/**
 * Gives the first entry of the type, or undefined. The guard narrows it to that one member of the
 * union, so that callers reach its fields without a cast.
 */
export function findPreference<Type extends PreferenceType>(list: Preference[], type: Type) {
  return list.find((entry): entry is PreferenceOf<Type> => entry.$type === type)
}

function findPreferences<Type extends PreferenceType>(list: Preference[], type: Type) {
  return list.filter((entry): entry is PreferenceOf<Type> => entry.$type === type)
}

export function readPreferences(entries: Preference[]): Preferences {
  // Where readEntry gives null or undefined, the empty list makes flatMap drop the entry, so the
  // lookups below do not meet it.
  const list = entries.flatMap(entry => readEntry(entry) ?? [])
  const {birthDate} = findPreference(list, 'app.zudi.actor.defs#personalDetailsPref') ?? {}
  // Without an entry the rest is an empty object and not undefined, which is why its keys are
  // counted below.
  const {$type: _age, ...declaredAge} =
    findPreference(list, 'app.zudi.actor.defs#declaredAgePref') ?? {}
  const feedViewPrefs: Preferences['feedViewPrefs'] = {}
  // A second entry for the same feed replaces the first as a whole; their fields are not merged.
  for (const {$type, feed, ...view} of findPreferences(list, 'app.zudi.actor.defs#feedViewPref')) {
    feedViewPrefs[feed] = view
  }
  const {$type: _thread, ...threadViewPrefs} =
    findPreference(list, 'app.zudi.actor.defs#threadViewPref') ?? {}
  const appState = findPreference(list, 'app.zudi.actor.defs#zudiAppStatePref')
  const {$type: _post, ...postInteractionSettings} =
    findPreference(list, 'app.zudi.actor.defs#postInteractionSettingsPref') ?? {}
  const liveEvents = findPreference(list, 'app.zudi.actor.defs#liveEventPreferences')
  return {
    birthDate: birthDate ? new Date(birthDate) : undefined,
    declaredAge: Object.keys(declaredAge).length ? declaredAge : undefined,
    moderationPrefs: readModeration(list),
    feedViewPrefs,
    threadViewPrefs,
    savedFeeds: readSavedFeeds(list),
    interests: {tags: findPreference(list, 'app.zudi.actor.defs#interestsPref')?.tags ?? []},
    zudiAppState: {
      activeProgressGuide: appState?.activeProgressGuide,
      queuedNudges: appState?.queuedNudges ?? [],
      nuxs: appState?.nuxs ?? [],
    },
    postInteractionSettings,
    verificationPrefs: {
      hideBadges:
        findPreference(list, 'app.zudi.actor.defs#verificationPrefs')?.hideBadges ?? false,
    },
    liveEventPreferences: {
      hideAllFeeds: liveEvents?.hideAllFeeds ?? false,
      hiddenFeedIds: liveEvents?.hiddenFeedIds ?? [],
    },
  }
}

function readModeration(list: Preference[]): ModerationPrefs {
  const subscribed = findPreference(list, 'app.zudi.actor.defs#labelersPref')?.labelers ?? []
  // The app's labelers come first and the set drops repeats, so a DID in both lists gets one
  // settings object.
  const dids = new Set([...getAppLabelers(), ...subscribed.map(({did}) => did)])
  const labelers = [...dids].map((did): LabelerSettings => ({did, labels: {}}))
  const labels: Record<string, LabelPreference> = {}
  // Defaults go in before the stored settings, which then write over them. A label without a
  // setting keeps its default.
  for (const definition of Object.values(LABELS)) {
    if (definition.configurable) labels[definition.identifier] = definition.defaultSetting
  }
  const settings = findPreferences(list, 'app.zudi.actor.defs#contentLabelPref')
  // A setting under a label's present name comes last, so that it holds over an older one.
  const older = settings.filter(({label}) => currentLabelName(label) !== label)
  // Both groups keep the order of the list, so within a group the later setting holds. If "a" is
  // now called "b", the entries b: hide, a: warn are applied as a, then b, and "b" ends as hide.
  const present = settings.filter(({label}) => currentLabelName(label) === label)
  for (const {label, labelerDid, visibility} of [...older, ...present]) {
    // A setting for a labeler that is not among those above has no target and is skipped; one that
    // names no labeler goes to the account's general labels.
    const target = labelerDid ? labelers.find(({did}) => did === labelerDid)?.labels : labels
    // Entries say "show" where the app says "ignore". A value that is still none of the three
    // known ones is passed over, which leaves what was set before.
    const setting = visibility === 'show' ? 'ignore' : visibility
    if (target && isLabelPreference(setting)) target[currentLabelName(label)] = setting
  }
  return {
    adultContentEnabled:
      findPreference(list, 'app.zudi.actor.defs#adultContentPref')?.enabled ?? false,
    labels,
    labelers,
    mutedWords: findPreference(list, 'app.zudi.actor.defs#mutedWordsPref')?.items ?? [],
    hiddenPosts: findPreference(list, 'app.zudi.actor.defs#hiddenPostsPref')?.items ?? [],
  }
}

function isLabelPreference(value: string): value is LabelPreference {
  return value === 'ignore' || value === 'warn' || value === 'hide'
}

/** Accounts from before saved feeds had ids keep theirs in an older entry: its addresses are the ids. */
export function readSavedFeeds(list: Preference[]): SavedFeed[] {
  const current = findPreference(list, 'app.zudi.actor.defs#savedFeedsPrefV2')
  // The entry itself decides, not what is in it: a newer entry with no items gives an empty list
  // and does not bring the older feeds back.
  if (current) return current.items
  const older = findPreference(list, 'app.zudi.actor.defs#savedFeedsPref')
  const pinned = older?.pinned ?? []
  // Pinned feeds come first, and one that is also saved appears once: pinned [a] and saved [b, a]
  // give a, pinned, then b, not pinned.
  const values = new Set([...pinned, ...(older?.saved ?? [])])
  const feeds = [...values].map((value): SavedFeed => {
    const type = value.includes('/app.zudi.graph.list/') ? 'list' : 'feed'
    return {id: value, type, value, pinned: pinned.includes(value)}
  })
  // The older entry yields feeds and lists only, so the timeline is put in front. With neither
  // entry it is the whole result.
  return [{id: 'following', type: 'timeline', value: 'following', pinned: true}, ...feeds]
}
