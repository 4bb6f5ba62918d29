/*
 * Says how each kind of preference entry is read, and lets changes work on what was read without
 * losing the rest. changeKnown reads each entry into a copy, runs the change on the copies and
 * then puts the originals back wherever a copy came through untouched. An entry that was changed
 * gets back the list items that could not be read. The link between copy and original is object
 * identity, so a change must return the entries it leaves alone as the same objects.
 */
import type * as Actor from '../lexicon/actor'
import {
  anything,
  count,
  date,
  did,
  flag,
  kinds,
  list,
  or,
  type Read,
  record,
  text,
} from '../lexicon/read'

/**
 * Asks for a reader for each type in the Preference union, so a type added there without one here
 * fails to compile.
 */
type Known = {[Type in Actor.Preference['$type']]: Read}

const rules = list(kinds({}))

const known: Known = {
  'app.zudi.actor.defs#adultContentPref': record<Actor.AdultContentPref>({
    enabled: or(flag, false),
  }),
  'app.zudi.actor.defs#contentLabelPref': record<Actor.ContentLabelPref>(
    {labelerDid: text, label: text, visibility: text},
    ['label', 'visibility'],
  ),
  'app.zudi.actor.defs#savedFeedsPrefV2': record<Actor.SavedFeedsPrefV2>(
    {
      items: list(
        record<Actor.SavedFeed>({id: text, type: text, value: text, pinned: or(flag, false)}, [
          'id',
          'type',
          'value',
        ]),
      ),
    },
    ['items'],
  ),
  'app.zudi.actor.defs#savedFeedsPref': record<Actor.SavedFeedsPref>({
    pinned: or(list(text), []),
    saved: or(list(text), []),
    timelineIndex: count,
  }),
  'app.zudi.actor.defs#personalDetailsPref': record<Actor.PersonalDetailsPref>({birthDate: date}),
  'app.zudi.actor.defs#declaredAgePref': record<Actor.DeclaredAgePref>({
    isOverAge13: flag,
    isOverAge16: flag,
    isOverAge18: flag,
  }),
  'app.zudi.actor.defs#feedViewPref': record<Actor.FeedViewPref>(
    {
      feed: text,
      hideReplies: flag,
      hideRepliesByUnfollowed: flag,
      hideRepliesByLikeCount: count,
      hideReposts: flag,
      hideQuotePosts: flag,
      lab_mergeFeedEnabled: flag,
    },
    ['feed'],
  ),
  'app.zudi.actor.defs#threadViewPref': record<Actor.ThreadViewPref>({
    sort: text,
    prioritizeFollowedUsers: flag,
    lab_treeViewEnabled: flag,
  }),
  'app.zudi.actor.defs#interestsPref': record<Actor.InterestsPref>({tags: or(list(text), [])}),
  'app.zudi.actor.defs#mutedWordsPref': record<Actor.MutedWordsPref>({
    items: or(
      list(
        record<Actor.MutedWord>(
          {id: text, value: text, targets: list(text), actorTarget: text, expiresAt: date},
          ['value', 'targets'],
        ),
      ),
      [],
    ),
  }),
  'app.zudi.actor.defs#hiddenPostsPref': record<Actor.HiddenPostsPref>({items: or(list(text), [])}),
  'app.zudi.actor.defs#labelersPref': record<Actor.LabelersPref>({
    labelers: or(list(record<{did: string}>({did}, ['did'])), []),
  }),
  'app.zudi.actor.defs#zudiAppStatePref': record<Actor.AppStatePref>({
    activeProgressGuide: record<Actor.ProgressGuide>({guide: text}, ['guide']),
    queuedNudges: list(text),
    nuxs: list(
      record<Actor.Nux>({id: text, completed: or(flag, false), data: text, expiresAt: date}, [
        'id',
      ]),
    ),
  }),
  'app.zudi.actor.defs#postInteractionSettingsPref': record<Actor.PostInteractionSettingsPref>({
    threadgateAllowRules: rules,
    postgateEmbeddingRules: rules,
  }),
  'app.zudi.actor.defs#verificationPrefs': record<Actor.VerificationPrefs>({
    hideBadges: or(flag, false),
  }),
  'app.zudi.actor.defs#liveEventPreferences': record<Actor.LiveEventPreferences>({
    hiddenFeedIds: list(text),
    hideAllFeeds: flag,
  }),
}
const read = kinds(known, anything)

type Entry = Actor.Preference

/** An entry as this client relies on it, or nothing. Other apps write the same list: theirs stay untouched. */
export const readEntry = (entry: unknown) =>
  read(JSON.parse(JSON.stringify(entry ?? null))) as Entry | undefined

/**
 * Makes a change on what this client can read. All else is handed on as it came: entries, and what
 * stands in the lists of an entry that is changed.
 */
export function changeKnown(list: Entry[], make: (list: Entry[]) => Entry[]): Entry[] {
  // The key is the copy and the value is the entry it was read from. A Map keeps the order of
  // insertion, so the change sees the readable entries in the order of the list.
  const origins = new Map<Entry, Entry>()
  const unread: Entry[] = []
  for (const origin of list) {
    // The copy is read from a JSON round trip, so the entry in the caller's list is neither
    // altered nor shared with the change.
    const entry = readEntry(origin)
    if (entry) origins.set(entry, origin)
    else unread.push(origin)
  }
  const next = make([...origins.keys()])
  // These copies were replaced or removed by the change. A replacement is a new object, so
  // includes doesn't find the old one even if their contents are equal.
  const gone = [...origins.keys()].filter(entry => !next.includes(entry))
  const written = next.map(entry => {
    // A new entry is paired with the first missing copy of its type. That is how a replacement
    // gets back to the original it stems from.
    const old = gone.find(({$type}) => $type === entry.$type)
    // There are three cases: an untouched copy gives way to its original, with any fields that
    // reading left out; a replacement takes over the unread items of its original; an entry with
    // no forerunner is written as it is.
    return origins.get(entry) ?? (old ? withUnread(entry, origins.get(old)!) : entry)
  })
  // Unreadable entries go to the end, so they may change their place but not their content.
  return [...written, ...unread]
}

function withUnread(entry: Entry, origin: Entry): Entry {
  const kept: Entry & Record<string, unknown> = {...entry}
  for (const [name, items] of Object.entries(origin)) {
    // Only a field that is a list on both sides is completed. A list that the new entry no longer
    // has is not brought back.
    if (!Array.isArray(items) || !Array.isArray(kept[name])) continue
    const isRead = (item: unknown) => {
      // Each item is tried alone, inside the rest of its original entry. If the list comes back
      // empty, or the entry can't be read, the item is one the change never saw. An item that can
      // be read but is absent from the new list was taken out by the change, and must stay out.
      const alone = readEntry({...origin, [name]: [item]}) as Record<string, unknown> | undefined
      return (alone?.[name] as unknown[] | undefined)?.length
    }
    // With the stored values 7 and "a", of which only "a" can be read, adding "b" gives "a", "b",
    // 7.
    kept[name] = [...kept[name], ...items.filter(item => !isRead(item))]
  }
  return kept
}
