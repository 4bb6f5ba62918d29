/*
 * Checks how posts become stories and how the tray orders and opens them, on plain data and
 * without rendering anything. Built posts go through facesOf, which groups them by author;
 * summaries, stories and joined lists are then made from those faces. Other tests feed small
 * hand-made lists, keys and addresses straight to the helpers. The seen marks go through the
 * device's storage, so they outlast the call that made them.
 */
import {expect, test} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {DEFAULT_LOGGED_OUT_LABEL_PREFERENCES} from '@/atproto/moderation/guest-labels'
import {mockPost, mockProfile} from '@/atproto/moderation/mock'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {facesOf, mediaOf, oldestFirst, postUriOf, storyOf, summaryOf} from './faces'
import {isSuggestedFeedKey} from './grid'
import {firstToShow, pictureKeyOf} from './opening'
import {joinFaces} from './popular'
import {didFromAvatarUrl, liveDids} from './rings'
import {deviceStorySeen, markStorySeen} from './seen'
import {steady, unseenFirst} from './tray'

/**
 * The labeler named here is the source of the warning on karim's post below.
 */
const opts: ModerationOpts = {
  userDid: 'did:plc:me',
  prefs: {
    adultContentEnabled: false,
    labels: DEFAULT_LOGGED_OUT_LABEL_PREFERENCES,
    labelers: [{did: 'did:plc:labeler', labels: {}}],
    mutedWords: [],
    hiddenPosts: [],
  },
  labelDefs: {},
}

const picture = (name: string) => ({
  $type: 'app.zudi.embed.images#view',
  images: [{fullsize: `https://cdn/${name}`, thumb: `https://cdn/${name}?small`, alt: ''}],
})

/**
 * The key doubles as text, end of the address and picture name, so a result can be traced back to
 * its post. `more` is spread last: passing an undefined embed takes the picture away.
 */
function post(who: string, key: string, indexedAt: string, more: Partial<PostView> = {}): PostView {
  const author = {
    ...mockProfile({handle: `${who}.test`}),
    did: `did:plc:${who}`,
    avatar: 'https://a',
  }
  const uri = `at://did:plc:${who}/app.zudi.feed.post/${key}`
  const view = {
    ...mockPost({record: {text: key}, author}),
    uri,
    author,
    indexedAt,
    embed: picture(key),
  }
  return {...view, ...more} as PostView
}

test('posts that show something become their authors’ stories', () => {
  const first = post('amina', 'a', '2025-01-02')
  const faces = facesOf(
    [
      first,
      post('me', 'mine', '2025-01-02'),
      post('omar', 'words', '2025-01-02', {embed: undefined}),
      post('lea', 'nude', '2025-01-02', {
        labels: [{src: 'did:plc:lea', uri: 'x', val: 'porn', cts: '2025-01-01'}],
      }),
      post('karim', 'shock', '2025-01-02', {
        labels: [{src: 'did:plc:labeler', uri: 'x', val: '!warn', cts: '2025-01-01'}],
      }),
      first,
      post('amina', 'b', '2025-01-01'),
      post('tom', 'c', '2025-01-03'),
    ],
    'did:plc:me',
    opts,
  )
  // The reader's own post, the one without a picture and the two labelled ones are left out.
  // Amina's three entries make two stories, because the same post came twice.
  expect(faces.map(({did, stories}) => [did, stories.length])).toEqual([
    ['did:plc:amina', 2],
    ['did:plc:tom', 1],
  ])
  expect(oldestFirst(faces[0]!).map(({text}) => text)).toEqual(['b', 'a'])
  // Without moderation options nobody gets a face, even for a post that passed above.
  expect(facesOf([first], undefined, undefined)).toEqual([])

  // The newest story stands first in a face, so this marks 'a' as seen and leaves 'b' to open.
  const seen = faces[0]!.stories[0]!.uri
  expect(summaryOf(faces[0]!, uri => uri === seen)).toMatchObject({
    latestStoryAt: '2025-01-02',
    // The one that was seen is not the one that opens.
    thumbnailKey: 'https://cdn/b?small',
    storyCount: 2,
    hasUnread: true,
  })
  expect(summaryOf(faces[0]!, () => true).hasUnread).toBe(false)
})

test.each([
  [
    'a picture beside a quote',
    {$type: 'app.zudi.embed.recordWithMedia#view', media: picture('a')},
    'image',
  ],
  ['a video', {$type: 'app.zudi.embed.video#view', playlist: 'p', thumbnail: 't'}, 'video'],
  ['a video without a poster', {$type: 'app.zudi.embed.video#view', playlist: 'p'}, undefined],
  ['a link', {$type: 'app.zudi.embed.external#view'}, undefined],
  ['nothing', undefined, undefined],
])('what a post shows: %s', (_, embed, type) => {
  expect(mediaOf(embed)?.type).toBe(type)
})

// Each new mark rewrites the whole stored list, and the next look decodes it again because the
// text differs. The second mark must therefore carry the first one along.
test('a seen story stays seen', () => {
  expect(deviceStorySeen('at://a')).toBe(false)
  markStorySeen('at://a')
  markStorySeen('at://b')
  expect([deviceStorySeen('at://a'), deviceStorySeen('at://c')]).toEqual([true, false])
})

test('a story made of a post can be told from the service’s own', () => {
  const [face] = facesOf([post('amina', 'a', '2025-01-02')], undefined, opts)
  const story = storyOf(face!, face!.stories[0]!, () => true)
  expect(story).toMatchObject({
    authorDid: 'did:plc:amina',
    mediaKey: 'https://cdn/a',
    thumbnailKey: 'https://cdn/a?small',
    isViewed: true,
  })
  expect(postUriOf(story)).toBe('at://did:plc:amina/app.zudi.feed.post/a')
  expect(postUriOf({id: 'story-1'})).toBeUndefined()
  // A video without a poster gives null, although its mediaKey is set.
  expect(pictureKeyOf({...story, mediaType: 'video', thumbnailKey: null})).toBeNull()
})

test('stories begin at the first that is new, else at the first', () => {
  const seen = (...isViewed: boolean[]) => isViewed.map(isViewed => ({isViewed}))
  expect(firstToShow(seen(true, false, false))).toBe(1)
  expect(firstToShow(seen(true, true))).toBe(0)
})

test('everybody has one face, and new stories come without moving those in sight', () => {
  const of = (who: string) => facesOf([post(who, who, '2025-01-02')], undefined, opts)[0]!
  const amina = of('amina')
  // Amina is in both lists and still gets one face.
  expect(joinFaces([amina], [of('amina'), of('tom')])).toEqual([amina, of('tom')])

  const hosts = new Map([
    ['seen', {count: 2, unseen: 0}],
    ['new', {count: 2, unseen: 1}],
  ])
  expect(unseenFirst(hosts)).toEqual(['new', 'seen'])
  // 'd' is wanted right after 'c', but nobody new goes in before index 5, which in so short a list
  // means the end.
  expect(steady(['a', 'b', 'c'], ['c', 'd', 'a'])).toEqual(['a', 'c', 'd'])
  // 'x' is wanted first and lands at index 5, behind the five faces in sight.
  expect(steady([...'abcdefgh'], [...'xabcdefgh']).join('')).toBe('abcdexfgh')
  // The lives are there first: the fifth one stays before the stories.
  expect(steady([...'u12345'], [...'u12345xyz']).join('')).toBe('u12345xyz')
})

test('the suggestions are told from other feeds', () => {
  const keys = [
    ['post-feed', 'feedgen|at://x|suggested', {}],
    ['post-feed', 'feedgen|at://x', {}],
    ['profile', 'x|suggested'],
  ]
  expect(keys.map(isSuggestedFeedKey)).toEqual([true, false, false])
})

// The plain form needs a slash after the DID. The query form is percent-decoded, and a broken
// escape gives undefined instead of throwing.
test.each([
  ['https://cdn/img/avatar/plain/did:plc:abc/bafy@jpeg', 'did:plc:abc'],
  ['https://cdn/img/avatar/plain/did:plc:abc', undefined],
  ['https://pds/xrpc/getBlob?cid=x&did=did%3Aweb%3Aa.test', 'did:web:a.test'],
  ['https://pds/xrpc/getBlob?did=%E0%A4%A', undefined],
  [undefined, undefined],
])('whose picture %s is', (url, did) => expect(didFromAvatarUrl(url)).toBe(did))

test('who is on the air is gathered once for each answer', () => {
  const streams = [{broadcasterDid: 'a'}, {broadcasterDid: ''}] as Parameters<typeof liveDids>[0]
  // The stream with an empty DID adds nothing to the set.
  expect([...liveDids(streams)]).toEqual(['a'])
  // The set is kept by the identity of the answer, so the same array must give the very same set.
  expect(liveDids(streams)).toBe(liveDids(streams))
})
