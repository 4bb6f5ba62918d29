/*
 * Checks how a list of preferences is read and what the changes make of it. Most tests build a
 * list by hand or by a first change, apply a change to it and look at the outcome through
 * readPreferences, so reading and writing are tested together. The last one goes through
 * changeKnown, with entries in forms this client can't use.
 */
import {afterEach, expect, test} from 'vitest'
import {setAppLabelers} from '../labelers'
import type {MutedWord, Preference, SavedFeed} from '../lexicon/actor'
import {
  addSavedFeeds,
  changeSavedFeeds,
  removeMutedWords,
  removeSavedFeeds,
  setContentLabel,
  setFeedView,
  updateMutedWord,
  updateSavedFeeds,
  upsertMutedWords,
} from './change'
import {changeKnown} from './known'
import {readPreferences} from './read'

// The labelers of the app are shared by the whole module, so the ones that a test sets would show
// up in the next.
afterEach(() => setAppLabelers([]))

const labelPref = (label: string, visibility: string, labelerDid?: string): Preference => ({
  $type: 'app.zudi.actor.defs#contentLabelPref',
  label,
  visibility,
  labelerDid,
})

test('an empty list reads as defaults', () => {
  const preferences = readPreferences([])
  expect(preferences.moderationPrefs).toEqual({
    adultContentEnabled: false,
    labels: {porn: 'hide', sexual: 'warn', nudity: 'ignore', 'graphic-media': 'warn'},
    labelers: [],
    mutedWords: [],
    hiddenPosts: [],
  })
  // Only type and value are compared, so the test doesn't depend on the other fields of the
  // default feed.
  expect(preferences.savedFeeds).toMatchObject([{type: 'timeline', value: 'following'}])
})

test("labels are read under their present names, and a labeler's under the labeler", () => {
  setAppLabelers(['did:plc:app'])
  // Each entry stands for one rule. "sexual" comes with an older name that says otherwise, and the
  // present name wins. "gore" is read as "graphic-media", and its "show" as "ignore". "nonsense"
  // is no setting, so "porn" keeps its default. The last label entry belongs to a labeler that
  // isn't in the list of labelers and is dropped.
  const {labels, labelers} = readPreferences([
    labelPref('sexual', 'hide'),
    labelPref('suggestive', 'show'),
    labelPref('gore', 'show'),
    labelPref('porn', 'nonsense'),
    labelPref('spam', 'hide', 'did:plc:mine'),
    labelPref('spam', 'hide', 'did:plc:gone'),
    {$type: 'app.zudi.actor.defs#labelersPref', labelers: [{did: 'did:plc:mine'}]},
  ]).moderationPrefs
  expect(labels).toMatchObject({sexual: 'hide', 'graphic-media': 'ignore', porn: 'hide'})
  // The app's labeler comes first, though no entry in the list names it.
  expect(labelers).toEqual([
    {did: 'did:plc:app', labels: {}},
    {did: 'did:plc:mine', labels: {spam: 'hide'}},
  ])
})

test('a label setting replaces its own entry, also one under an older name', () => {
  const before = [labelPref('gore', 'show'), labelPref('graphic-media', 'hide', 'did:plc:mine')]
  const after = setContentLabel({label: 'graphic-media', visibility: 'warn'})(before)
  // The old "gore" entry takes the new value, the labeler's own entry stays as it was, and an
  // entry with the present name is added. The second call finds that name, so the length stays at
  // three.
  expect(after).toEqual([labelPref('gore', 'warn'), before[1], labelPref('graphic-media', 'warn')])
  expect(setContentLabel({label: 'graphic-media', visibility: 'hide'})(after)).toHaveLength(3)
})

/**
 * The id serves as value too, so feeds with different ids are also different feeds.
 */
const feed = (id: string, pinned: boolean): SavedFeed => ({id, type: 'feed', value: id, pinned})

test('saved feeds: pinned first, each once, the older form taken over', () => {
  const older: Preference[] = [
    {$type: 'app.zudi.actor.defs#savedFeedsPref', pinned: ['at://b'], saved: ['at://a', 'at://b']},
  ]
  const ids = (list: Preference[]) => readPreferences(list).savedFeeds.map(({id}) => id)
  expect(ids(older)).toEqual(['following', 'at://b', 'at://a'])
  const removed = removeSavedFeeds(['at://b'])(older)
  expect([ids(removed), removed[0]]).toEqual([['following', 'at://a'], older[0]])
  // "b" is given twice and must be kept once. "a" comes first here but isn't pinned, so it ends up
  // last.
  const set = changeSavedFeeds(() => [
    feed('a', false),
    feed('b', true),
    feed('c', true),
    feed('b', true),
  ])
  expect(ids(set([]))).toEqual(['b', 'c', 'a'])
  // The start is b, c, a. Pinning "a" and unpinning "b" leaves both in their places at first, and
  // sorting the pinned ones to the front then gives c, a, b.
  expect(ids(updateSavedFeeds([feed('a', true), feed('b', false)])(set([])))).toEqual([
    'c',
    'a',
    'b',
  ])
})

test('a feed that is saved already is pinned in its place, and never saved twice', () => {
  const feed = {type: 'feed', value: 'at://a', pinned: false}
  const savedIn = (list: Preference[]) =>
    readPreferences(list).savedFeeds.filter(({value}) => value === feed.value)
  const before = addSavedFeeds([feed])([])
  // The same feed is given twice, pinned and then unpinned. The second must neither add a copy nor
  // take the pin away.
  const after = addSavedFeeds([{...feed, pinned: true}, feed])(before)
  // Comparing with the entry from before shows that the id has survived.
  expect(savedIn(after)).toEqual([{...savedIn(before)[0], pinned: true}])
})

test('muted words are known by their id, and older ones by what they say', () => {
  const words = (list: Preference[]) => readPreferences(list).moderationPrefs.mutedWords
  const old: MutedWord = {value: 'art', targets: ['tag']}
  const before: Preference[] = [{$type: 'app.zudi.actor.defs#mutedWordsPref', items: [old]}]
  const both = {value: '#art', targets: ['content', 'tag']}
  // "#art" must meet the stored "art", which has no id, and replace its settings. " # " is empty
  // once cleaned and must leave no trace.
  const added = upsertMutedWords([both, {value: ' # ', targets: []}, {value: 'b', targets: []}])(
    before,
  )
  expect(words(added)).toMatchObject([
    {id: expect.any(String), value: 'art', targets: both.targets, actorTarget: 'all'},
    {id: expect.any(String), value: 'b'},
  ])
  const [art] = words(added)
  // The word carries the id it was given above, so it is found although its value changes.
  const updated = updateMutedWord({...art, value: 'arts'})(added)
  expect(words(updated)).toMatchObject([{id: art.id, value: 'arts'}, {value: 'b'}])
  // One word is removed by its id. The other is given without one, so its value is enough,
  // although the stored word has an id by now.
  expect(words(removeMutedWords([art, {value: 'b', targets: []}])(updated))).toEqual([])
})

test('one feed keeps its view settings apart from the others', () => {
  // The inner change runs first and adds "x"; the outer one then adds "home" behind it.
  const list = setFeedView('home', {hideReposts: true})(setFeedView('x', {hideReplies: true})([]))
  const {feedViewPrefs} = readPreferences(setFeedView('home', {hideReplies: false})(list))
  expect(feedViewPrefs).toEqual({
    x: {hideReplies: true},
    home: {hideReposts: true, hideReplies: false},
  })
})

test('what another app wrote strangely is not read, and written again as it came', () => {
  // The muted words are only partly readable: 7 is no text, but "a" is fine. Of the others, some
  // have a known type with contents that don't fit, and the last has a type that belongs to
  // another app.
  const odd = [
    {$type: 'app.zudi.actor.defs#mutedWordsPref', items: [{value: 7}, {value: 'a', targets: []}]},
    {$type: 'app.zudi.actor.defs#savedFeedsPrefV2', items: 'none'},
    {$type: 'app.zudi.actor.defs#contentLabelPref', label: 5},
    {$type: 'app.zudi.actor.defs#personalDetailsPref', birthDate: 'long ago'},
    {$type: 'com.other.app#pref', own: 1},
  ] as unknown as Preference[]
  // A deep copy, so that a change made in place would be noticed below.
  const before = structuredClone(odd)
  const {moderationPrefs, savedFeeds, birthDate} = readPreferences(odd)
  expect(moderationPrefs.mutedWords).toEqual([{value: 'a', targets: []}])
  // The broken list of feeds counts as none, which leaves the one default feed.
  expect([savedFeeds.length, birthDate]).toEqual([1, undefined])

  const after = changeKnown(odd, upsertMutedWords([{value: 'b', targets: ['tag']}]))
  expect(odd).toEqual(before)
  // arrayContaining doesn't look at the order, as entries that can't be read are moved behind the
  // others.
  expect(after).toEqual(expect.arrayContaining(before.slice(1)))
  // The muted words were the first entry that could be read, so they still come first.
  const [{items}] = after as unknown as [{items: {value: unknown}[]}]
  // "b" follows the word that could be read, and the strange item is put back at the end.
  expect(items.map(({value}) => value)).toEqual(['a', 'b', 7])
})
