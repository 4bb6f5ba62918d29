/*
 * Checks what is decided for posts, profiles, notifications, feeds and lists, and which texts a
 * muted word is found in. Sample views with one shared author go through the moderate functions
 * together with the preferences from options(), and show() writes the decision down as one string.
 * That string is compared as a whole, so an effect too many fails a test just as a missing one
 * does. The later tests ask the muted-word functions directly, without a decision between.
 */
import {expect, test} from 'vitest'
import type {MutedWord} from '../lexicon/actor'
import type {PostView} from '../lexicon/feed'
import {
  moderateFeedGenerator,
  moderateNotification,
  moderatePost,
  moderateProfile,
  moderateUserList,
} from './decide'
import type {ModerationDecision} from './decision'
import {interpretLabelValueDefinition} from './labels'
import {mockLabel, mockNotification, mockPost, mockProfile} from './mock'
import {hasMutedWord, sanitizeMutedWordValue} from './muted-words'
import type {ModerationContext, ModerationOpts, ModerationPrefs} from './types'

const me = 'did:web:me.test'
const labeler = 'did:plc:samplelabeler'
const author = mockProfile()

/**
 * Each preference given here replaces the default as a whole, so a caller that passes labelers
 * must name the sample labeler again. Passing undefined as userDid would bring back the default
 * reader, which is why the tests for guests spread the result and overwrite userDid afterwards.
 */
function options(prefs: Partial<ModerationPrefs> = {}, userDid: string | undefined = me) {
  return {
    userDid,
    prefs: {
      adultContentEnabled: true,
      labels: {},
      labelers: [{did: labeler, labels: {}}],
      mutedWords: [],
      hiddenPosts: [],
      ...prefs,
    },
  } satisfies ModerationOpts
}

const CONTEXTS: ModerationContext[] = [
  'profileList',
  'profileView',
  'avatar',
  'banner',
  'displayName',
  'contentList',
  'contentView',
  'contentMedia',
]

/** "contentList: filter blur!" for each place where something is done; "!" where it can't be undone. */
function show(decision: ModerationDecision) {
  // Contexts where nothing is done become an empty array, which flatMap drops, so a decision
  // without effect gives ''. The order of CONTEXTS and of the four names fixes the order in the
  // expected strings.
  return CONTEXTS.flatMap(context => {
    const ui = decision.ui(context)
    const does = (['filter', 'blur', 'alert', 'inform'] as const).filter(name => ui[name])
    return does.length ? `${context}: ${does.join(' ')}${ui.noOverride ? '!' : ''}` : []
  }).join(', ')
}

/**
 * The shared author comes before the spread, so a test can put another in its place. The record
 * always consists of the text.
 */
const post = (view: Partial<PostView> = {}, text = 'hello') =>
  mockPost({author, ...view, record: {text}})
/**
 * The source decides how a label is judged: by default it is the subscribed labeler, and with the
 * author's own DID it becomes a self-label.
 */
const labelled = (val: string, src = labeler) =>
  post({labels: [mockLabel({val, src, uri: `at://${author.did}/app.zudi.feed.post/sample`})]})

// Each row holds a name, a post, the reader's options and the expected string. Neighbouring rows
// differ in little, to show which setting wins: "porn" set to "ignore" does nothing, but with
// adult content switched off the same setting gives a filter and a blur that can't be undone. The
// value "constructor" is also the name of a property that plain objects inherit, so a careless
// lookup by name would find something there.
test.each<[string, PostView, ModerationOpts, string]>([
  ['nothing', post(), options(), ''],
  ['!hide', labelled('!hide'), options(), 'contentList: filter blur!, contentView: blur!'],
  ['!hide by its author means nothing', labelled('!hide', author.did), options(), ''],
  ['!warn', labelled('!warn'), options(), 'contentList: blur, contentView: blur'],
  ['porn', labelled('porn'), options(), 'contentList: filter, contentMedia: blur'],
  ['a chosen setting', labelled('porn'), options({labels: {porn: 'warn'}}), 'contentMedia: blur'],
  ['an ignored label', labelled('porn'), options({labels: {porn: 'ignore'}}), ''],
  [
    'adult content switched off overrules the setting',
    labelled('porn'),
    options({adultContentEnabled: false, labels: {porn: 'ignore'}}),
    'contentList: filter, contentMedia: blur!',
  ],
  [
    "a labeler's own setting overrules the general one",
    labelled('porn'),
    options({labels: {porn: 'hide'}, labelers: [{did: labeler, labels: {porn: 'ignore'}}]}),
    '',
  ],
  ['a former name', labelled('gore'), options(), 'contentMedia: blur'],
  ['an unknown value', labelled('constructor'), options(), ''],
  ['a labeler that is not subscribed to', labelled('porn', 'did:plc:other'), options(), ''],
  ['a self-label', labelled('sexual', author.did), options(), 'contentMedia: blur'],
  [
    'signed-in readers only: a guest',
    labelled('!no-unauthenticated', author.did),
    {...options(), userDid: undefined},
    'contentList: filter blur!, contentView: blur!',
  ],
  ['signed-in readers only: a reader', labelled('!no-unauthenticated', author.did), options(), ''],
  [
    'a post that was hidden',
    post(),
    options({hiddenPosts: [post().uri]}),
    'contentList: filter blur, contentView: blur',
  ],
])('post: %s', (_, view, opts, expected) => {
  expect(show(moderatePost(view, opts))).toBe(expected)
})

test('the wish to be seen by signed-in readers only is on the profile, and counts for its posts', () => {
  // The label names the profile record and sits on the author, not on the post, so an effect on
  // the post shows that the author's labels are taken into account.
  const uri = `at://${author.did}/app.zudi.actor.profile/self`
  const labels = [mockLabel({val: '!no-unauthenticated', uri, src: author.did})]
  const view = {...post(), author: {...author, labels}}
  expect(moderatePost(view, options()).ui('contentList').filter).toBe(false)
  const {filter, noOverride} = moderatePost(view, {...options(), userDid: undefined}).ui(
    'contentList',
  )
  expect([filter, noOverride]).toEqual([true, true])
})

// One label is a negation and the other ran out in 2020. Either would hide the account if it were
// still in force.
test('a label that was taken back or has run out does nothing', () => {
  const uri = author.did
  const labels = [
    mockLabel({val: '!hide', uri, neg: true}),
    mockLabel({val: '!hide', uri, exp: '2020-01-01T00:00:00Z'}),
  ]
  expect(show(moderateProfile({...author, labels}, options()))).toBe('')
})

// The expected string serves three times: for the profile itself, for a post by that account and
// for a notification from it. A change to what muting or blocking does must therefore hold for the
// three alike.
test.each([
  [
    'muted',
    {muted: true},
    'profileList: filter inform, profileView: alert, contentList: filter blur, contentView: inform',
  ],
  [
    'blocked',
    {blocking: 'at://x'},
    'profileList: filter blur!, profileView: alert, avatar: blur!, banner: blur!, contentList: filter blur!, contentView: blur!',
  ],
])('an account that is %s', (_, viewer, expected) => {
  const profile = mockProfile({viewer})
  expect(show(moderateProfile(profile, options()))).toBe(expected)
  const others = [
    moderatePost(mockPost({author: profile, record: {}}), options()),
    moderateNotification(
      mockNotification({author: profile, reason: 'like', record: {}}),
      options(),
    ),
  ]
  for (const decision of others) expect(show(decision)).toBe(expected)
})

test('a label on the profile covers its pictures, one on the account the posts too', () => {
  // Only the URI differs between the two calls. With the profile record's URI the label blurs
  // avatar, banner and display name; with the bare DID it stands for the account and reaches
  // contentList too.
  const on = (uri: string) => ({...author, labels: [mockLabel({val: '!warn', uri})]})
  expect(
    show(moderateProfile(on(`at://${author.did}/app.zudi.actor.profile/self`), options())),
  ).toBe('avatar: blur, banner: blur, displayName: blur')
  expect(moderateProfile(on(author.did), options()).ui('contentList').blur).toBe(true)
})

test('my own posts are never left out or locked, but keep their cover', () => {
  // The author is replaced after the label was made, so the post belongs to the reader while the
  // label still comes from the labeler. For somebody else's post the same options give
  // "contentList: filter, contentMedia: blur!"; here the filter and the "!" are gone.
  const mine = {...labelled('porn'), author: mockProfile({did: me})}
  const decision = moderatePost(mine, options({adultContentEnabled: false}))
  expect(show(decision)).toBe('contentMedia: blur')
})

test('a quote passes on what filters, but does not cover the post around it', () => {
  const quoted = mockProfile({handle: 'quoted.test', viewer: {muted: true}})
  const quoting = post({
    embed: {
      $type: 'app.zudi.embed.record#view',
      record: {
        $type: 'app.zudi.embed.record#viewRecord',
        uri: `at://${quoted.did}/app.zudi.feed.post/quoted`,
        cid: 'bafy',
        author: quoted,
        value: {$type: 'app.zudi.feed.post', text: 'all about spoilers', createdAt: ''},
        indexedAt: '',
      },
    },
  })
  // A post written by the muted account itself would also get a blur and an inform. Through the
  // quote, only the two filters arrive.
  expect(show(moderatePost(quoting, options()))).toBe('profileList: filter, contentList: filter')
  const word = {value: 'spoilers', targets: ['content']}
  // The outer text is "hello", so the match can only come from the quoted text. toMatchObject also
  // compares the length of an array, which means that the muted author must not appear among these
  // causes.
  const {blurs} = moderatePost(quoting, options({mutedWords: [word]})).ui('contentView')
  expect(blurs).toMatchObject([{type: 'mute-word', matches: [word]}])
})

test('feeds and lists answer for their creators and their own labels', () => {
  const creator = {...author, $type: undefined}
  const labels = [mockLabel({val: '!hide', uri: 'at://x'})]
  const view = {uri: 'at://x', cid: '', did: '', displayName: '', indexedAt: '', creator, labels}
  expect(moderateFeedGenerator(view, options()).ui('contentList').filter).toBe(true)
  // This list has no creator, so the reader's DID in its URI is what marks it as the reader's own.
  // The same "!hide" label that filters the feed above then filters nothing.
  const list = {uri: `at://${me}/app.zudi.graph.list/1`, cid: '', name: '', purpose: '', labels}
  const mine = moderateUserList(list, options())
  expect([mine.isMe, mine.ui('contentList').filter]).toEqual([true, false])
})

// The rows run through what a labeler may write in a definition. The first two differ only in
// adultOnly, which turns the alert in contentView into a blur. Values that aren't known, as in the
// last row, must lead to no effect and no error.
test.each([
  ['content', 'alert', false, 'contentList: blur, contentView: alert'],
  ['content', 'alert', true, 'contentList: blur, contentView: blur'],
  ['media', 'inform', false, 'contentMedia: blur'],
  ['none', 'inform', false, 'contentList: inform, contentView: inform'],
  ['strange', 'strange', false, ''],
])('a labeler defines %s, %s, adult %s', (blurs, severity, adultOnly, expected) => {
  const definition = {identifier: 'spoiler', blurs, severity, adultOnly, locales: []}
  // Definitions are looked up by the DID of the labeler, so the key has to be the source that
  // labelled() puts on the label.
  const labelDefs = {[labeler]: [interpretLabelValueDefinition(definition, labeler)]}
  expect(show(moderatePost(labelled('spoiler'), {...options(), labelDefs}))).toBe(expected)
})

const word = (value: string, more: Partial<MutedWord> = {}) => ({
  value,
  targets: ['content', 'tag'],
  ...more,
})

// The rows pair texts where the word stands alone with texts where it is part of a longer word.
// "cat" is found in "cat's" because the apostrophe bounds it, but not in "category". The Arabic
// rows allow a joined article or "and" before the word and reject other letters there. Chinese,
// Japanese and Korean letters bound nothing, so a match inside a run of them counts. A single
// space is trimmed to nothing and never matches.
test.each([
  ['cat', 'A Cat!', true],
  ['cat', 'category', false],
  ["cat's", 'the cat’s', true],
  ["l'été", 'Vive l’e\u0301te\u0301 !', true],
  ['été', 'Vive l’été !', true],
  ['cat', "the cat's", true],
  ['two words', 'with two words, said', true],
  ['two words', 'two wordsmiths', false],
  ['كتاب', 'قرأت «كتاب» اليوم', true],
  ['كتاب', 'كتابة', false],
  ['كرة', 'الكرة في الملعب', true],
  ['كرة', 'يلعب بالكرة', true],
  ['كرة', 'السلة وكرة القدم', true],
  ['كرة', 'هذه كُرَةٌ', true],
  ['كُرة', 'للكـــرة', true],
  ['كرة', 'عندي فكرة', false],
  ['كرة', 'مذكرة', false],
  ['猫', '私の猫です', true],
  ['서울', '서울은', true],
  ['🍕', 'pizza🍕time', true],
  [':(', 'so sad:(', true],
  [' ', 'a b', false],
])('muted %j in %j: %s', (value, text, expected) => {
  expect(hasMutedWord({mutedWords: [word(value)], text})).toBe(expected)
})

test('a muted word knows its targets, whom it spares, and its end', () => {
  // The question is spread last, so a case can add tags or an author while word and text stay
  // "art".
  const ask = (more: Partial<MutedWord>, question = {}) =>
    hasMutedWord({mutedWords: [word('art', more)], text: 'art', ...question})
  expect(ask({targets: ['tag']})).toBe(false)
  // The text is the same as in the line before, but now "Art" is given as a tag, and it matches
  // because tags are lowered like the text.
  expect(ask({targets: ['tag']}, {outlineTags: ['Art']})).toBe(true)
  const friend = {viewer: {following: 'at://x'}}
  expect(ask({actorTarget: 'exclude-following'}, {actor: friend})).toBe(false)
  expect(ask({actorTarget: 'exclude-following'}, {actor: {}})).toBe(true)
  // One millisecond ago is already over, since a word ends as soon as its time is reached. The
  // next case leaves a minute, so that a slow run can't pass the end.
  expect(ask({expiresAt: new Date(Date.now() - 1).toISOString()})).toBe(false)
  expect(ask({expiresAt: new Date(Date.now() + 60_000).toISOString()})).toBe(true)
})

// One leading "#" goes, and only after trimming, so "##tag" keeps its second. The keycap emoji
// begins with "#" too, but the variation selector behind it shows that it isn't a tag sign, and it
// stays whole.
test.each([
  [' #tag ', 'tag'],
  ['##tag', '#tag'],
  ['#️⃣', '#️⃣'],
  ['#', ''],
  ['a\u200b\nb', 'ab'],
])('%j is kept as %j', (value, expected) => {
  expect(sanitizeMutedWordValue(value)).toBe(expected)
})
