/*
 * Turns a wish to change a setting into a function from the account's preference list to a new
 * list, so that the same change can be applied to whichever list is current. Most changes go
 * through put, which replaces one entry by type; label settings and feed views walk the list
 * themselves, as several entries may share their type. Helpers for feeds, muted words, app state
 * and labelers let a change work on the bare items and wrap the result into an entry again. The
 * lists that come in are copied, not altered, and nothing is saved here.
 */
import {nextTid} from '../ids/tid'
import type {
  AppStatePref,
  FeedViewPref,
  LabelPreference,
  MutedWord,
  Nux,
  PersonalDetailsPref,
  PostInteractionSettingsPref,
  Preference,
  ProgressGuide,
  SavedFeed,
  ThreadViewPref,
  VerificationPrefs,
} from '../lexicon/actor'
import {type ValidatedType, validate} from '../lexicon/validate'
import {currentLabelName} from '../moderation/labels'
import {sanitizeMutedWordValue} from '../moderation/muted-words'
import {findPreference, type PreferenceOf, type PreferenceType, readSavedFeeds} from './read'

/** Makes the new list from the account's present one. What it doesn't know, it hands on. */
export type PreferenceChange = (list: Preference[]) => Preference[]

/** Puts one entry in the place of the old one, or at the end. */
function put<Type extends PreferenceType>(
  list: Preference[],
  type: Type,
  make: (old: PreferenceOf<Type> | undefined) => PreferenceOf<Type>,
): Preference[] {
  const old = findPreference(list, type)
  const next = make(old)
  // The old entry is found again by identity, so its place and its neighbours stay as they are.
  // With no old entry, make has received undefined and the new one goes to the end.
  return old ? list.map(entry => (entry === old ? next : entry)) : [...list, next]
}

function assertValid(type: ValidatedType, value: unknown) {
  const checked = validate(type, value)
  if (!checked.success) throw checked.error
}

export const changeSavedFeeds =
  (change: (feeds: SavedFeed[]) => SavedFeed[]): PreferenceChange =>
  list => {
    const $type = 'app.zudi.actor.defs#savedFeedsPrefV2'
    // For an id that occurs twice, the Map keeps the place of the first and the content of the
    // last.
    const byId = new Map(change(readSavedFeeds(list)).map(feed => [feed.id, feed]))
    const feeds = [...byId.values()]
    // Filtering twice keeps the order within each group: a, b and c, of which b and c are pinned,
    // become b, c, a. Readers can rely on pinned feeds standing first.
    const items = [...feeds.filter(feed => feed.pinned), ...feeds.filter(feed => !feed.pinned)]
    return put(list, $type, old => ({...old, $type, items}))
  }

/** What is saved already, from another phone or by a press whose answer was lost, is not saved twice. */
export function addSavedFeeds(added: Omit<SavedFeed, 'id'>[]) {
  return changeSavedFeeds(feeds => {
    const all = [...feeds]
    for (const feed of added) {
      // Feeds are compared by value, as those to be added have no id yet. The search runs over the
      // growing copy, so a feed that is given twice in one call is found the second time. Adding
      // can pin a saved feed but doesn't unpin it, and its id stays.
      const at = all.findIndex(({value}) => value === feed.value)
      if (at < 0) all.push({...feed, id: nextTid()})
      else if (feed.pinned) all[at] = {...all[at], pinned: true}
    }
    return all
  })
}

export function removeSavedFeeds(ids: string[]) {
  return changeSavedFeeds(feeds => feeds.filter(({id}) => !ids.includes(id)))
}

export function updateSavedFeeds(updated: SavedFeed[]) {
  // Only feeds that are still saved are replaced. One that was removed in the meantime isn't
  // brought back by a late update.
  return changeSavedFeeds(feeds =>
    feeds.map(feed => updated.find(({id}) => id === feed.id) ?? feed),
  )
}

const changeMutedWords =
  (change: (words: MutedWord[]) => MutedWord[]): PreferenceChange =>
  list => {
    const $type = 'app.zudi.actor.defs#mutedWordsPref'
    return put(list, $type, old => {
      // Any change to the words also gives an id to older ones that lack it, so from then on they
      // can be told apart by id.
      const items = change(old?.items ?? []).map(word => ({...word, id: word.id ?? nextTid()}))
      return {...old, $type, items}
    })
  }

/** Words from before they had ids are known by what they say. */
function isSameWord(a: MutedWord, b: MutedWord) {
  // With two ids the value doesn't matter, which is what lets a word be renamed. If either id is
  // missing, the cleaned values decide.
  return a.id && b.id ? a.id === b.id : sameValue(a, b)
}

function sameValue(a: MutedWord, b: MutedWord) {
  // Both sides are cleaned, so a stored "#art" and a new "art" count as the same word.
  return sanitizeMutedWordValue(a.value) === sanitizeMutedWordValue(b.value)
}

function cleanWord(word: MutedWord): MutedWord {
  return {
    ...word,
    value: sanitizeMutedWordValue(word.value),
    actorTarget: word.actorTarget ?? 'all',
  }
}

export function upsertMutedWords(added: MutedWord[]) {
  return changeMutedWords(words => {
    let next = words
    for (const word of added.map(cleanWord)) {
      // What is empty after cleaning, such as " # ", is left out, as there would be nothing to
      // look for.
      if (!word.value) continue
      const old = next.find(other => isSameWord(other, word))
      // The new settings replace the old ones, but the old id survives. If the old word had none,
      // changeMutedWords gives it one afterwards. As next is carried from word to word, a repeated
      // word updates the one added just before.
      next = old
        ? next.map(other => (other === old ? {...word, id: old.id} : other))
        : [...next, word]
    }
    return next
  })
}

export function updateMutedWord(word: MutedWord) {
  // A word that isn't in the list any more is not added; upsertMutedWords does that.
  return changeMutedWords(words =>
    words.map(old => (isSameWord(old, word) ? {...cleanWord(word), id: old.id} : old)),
  )
}

export function removeMutedWords(removed: MutedWord[]) {
  return changeMutedWords(words =>
    words.filter(word => !removed.some(other => isSameWord(word, other))),
  )
}

export interface ContentLabelSetting {
  label: string
  visibility: LabelPreference
  /** Absent for a setting that holds for every labeler. */
  labelerDid?: string
}

export function setContentLabel({label, visibility, labelerDid}: ContentLabelSetting) {
  const $type = 'app.zudi.actor.defs#contentLabelPref'
  return (list: Preference[]): Preference[] => {
    // Becomes true only when an entry has exactly this name. Entries under an older name are
    // updated too, but don't count as found.
    let found = false
    const next = list.map(entry => {
      // A general setting has no labelerDid and so matches only entries without one. The settings
      // of single labelers stay untouched.
      const same =
        entry.$type === $type &&
        entry.labelerDid === labelerDid &&
        currentLabelName(entry.label) === currentLabelName(label)
      if (!same) return entry
      found ||= entry.label === label
      return {...entry, visibility}
    })
    // Setting "graphic-media" to "warn" where only "gore" is stored changes "gore" and appends
    // "graphic-media", so clients that know either name see the same choice. The next call finds
    // the exact name and adds nothing.
    return found ? next : [...next, {$type, label, labelerDid, visibility}]
  }
}

export function setAdultContent(enabled: boolean): PreferenceChange {
  const $type = 'app.zudi.actor.defs#adultContentPref'
  return list => put(list, $type, old => ({...old, $type, enabled}))
}

export function setFeedView(
  feed: string,
  view: Partial<Omit<FeedViewPref, '$type' | 'feed'>>,
): PreferenceChange {
  const $type = 'app.zudi.actor.defs#feedViewPref'
  return list => {
    // There is one entry for each feed, so the type alone would not be enough to find it. The new
    // fields are laid over the old, and settings that aren't mentioned stay.
    const isOld = (entry: Preference) => entry.$type === $type && entry.feed === feed
    if (!list.some(isOld)) return [...list, {$type, feed, ...view}]
    return list.map(entry => (isOld(entry) ? ({...entry, ...view} as Preference) : entry))
  }
}

export function setThreadView(view: Partial<Omit<ThreadViewPref, '$type'>>): PreferenceChange {
  const $type = 'app.zudi.actor.defs#threadViewPref'
  return list => put(list, $type, old => ({...old, ...view, $type}))
}

export function setPersonalDetails({
  birthDate,
}: Omit<PersonalDetailsPref, '$type' | 'birthDate'> & {
  birthDate?: string | Date
}): PreferenceChange {
  const $type = 'app.zudi.actor.defs#personalDetailsPref'
  // The entry holds text, so a Date is turned into its ISO form first.
  const text = birthDate instanceof Date ? birthDate.toISOString() : birthDate
  return list => put(list, $type, old => ({...old, $type, birthDate: text}))
}

export function setInterests({tags}: {tags: string[]}): PreferenceChange {
  const $type = 'app.zudi.actor.defs#interestsPref'
  return list => put(list, $type, old => ({...old, $type, tags}))
}

/** Throws when the settings don't fit, before anything is written. */
export function setPostInteractionSettings(
  settings: Omit<PostInteractionSettingsPref, '$type'>,
): PreferenceChange {
  const $type = 'app.zudi.actor.defs#postInteractionSettingsPref'
  // Runs when the change is made, not when it is applied to a list, so the caller gets the error
  // at once.
  assertValid($type, settings)
  // The old entry is ignored on purpose: a rule left out of the settings must disappear. The
  // verification settings below are merged instead.
  return list => put(list, $type, () => ({...settings, $type}))
}

export function setVerificationPrefs(settings: Omit<VerificationPrefs, '$type'>): PreferenceChange {
  const $type = 'app.zudi.actor.defs#verificationPrefs'
  assertValid($type, settings)
  return list => put(list, $type, old => ({...old, ...settings, $type}))
}

const changeAppState =
  (change: (state: Omit<AppStatePref, '$type'>) => Omit<AppStatePref, '$type'>): PreferenceChange =>
  list => {
    const $type = 'app.zudi.actor.defs#zudiAppStatePref'
    // The change returns only the fields it touches, and the others are kept from the old state.
    // Without an entry it starts from an empty state, hence the default lists in the callers.
    return put(list, $type, old => ({...old, ...change(old ?? {}), $type}))
  }

export function queueNudges(names: string | string[]) {
  // concat takes a single name as well as a list, and the Set keeps a nudge from being queued
  // twice.
  return changeAppState(({queuedNudges = []}) => ({
    queuedNudges: [...new Set(queuedNudges.concat(names))],
  }))
}

export function dismissNudges(names: string | string[]) {
  // Makes a list of either form, so that includes compares whole names. On a bare string it would
  // look for a part of the text.
  const gone = [names].flat()
  return changeAppState(({queuedNudges = []}) => ({
    queuedNudges: queuedNudges.filter(name => !gone.includes(name)),
  }))
}

export function setActiveProgressGuide(guide: ProgressGuide | undefined) {
  // Without a guide there is nothing to validate, and the undefined below overwrites the guide
  // that was active.
  if (guide) assertValid('app.zudi.actor.defs#zudiAppProgressGuide', guide)
  return changeAppState(() => ({activeProgressGuide: guide}))
}

export function upsertNux(nux: Nux) {
  assertValid('app.zudi.actor.defs#nux', nux)
  // An entry with the same id is replaced as a whole, not merged, and the new one moves to the
  // end.
  return changeAppState(({nuxs = []}) => ({
    nuxs: [...nuxs.filter(({id}) => id !== nux.id), nux],
  }))
}

const changeLabelers =
  (change: (dids: string[]) => string[]): PreferenceChange =>
  list => {
    const $type = 'app.zudi.actor.defs#labelersPref'
    return put(list, $type, old => {
      // Adding a labeler a second time has no effect: the Set keeps the first place of each DID.
      const dids = new Set(change((old?.labelers ?? []).map(({did}) => did)))
      return {...old, $type, labelers: [...dids].map(did => ({did}))}
    })
  }

export function addLabeler(did: string) {
  return changeLabelers(dids => [...dids, did])
}

export function removeLabeler(did: string) {
  return changeLabelers(dids => dids.filter(other => other !== did))
}
