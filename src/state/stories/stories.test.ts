import {expect, test} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {mockPost, mockProfile} from '@/atproto/moderation/mock'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {DEFAULT_LOGGED_OUT_LABEL_PREFERENCES} from '@/lib/social-constants'
import {facesOf, mediaOf, oldestFirst, summaryOf} from './faces'
import {deviceStorySeen, markStorySeen} from './seen'

const opts: ModerationOpts = {
  userDid: 'did:plc:me',
  prefs: {
    adultContentEnabled: false,
    labels: DEFAULT_LOGGED_OUT_LABEL_PREFERENCES,
    labelers: [],
    mutedWords: [],
    hiddenPosts: [],
  },
  labelDefs: {},
}

const picture = (name: string) => ({
  $type: 'app.zudi.embed.images#view',
  images: [{fullsize: `https://cdn/${name}`, thumb: `https://cdn/${name}?small`, alt: ''}],
})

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
      first,
      post('amina', 'b', '2025-01-01'),
      post('tom', 'c', '2025-01-03'),
    ],
    'did:plc:me',
    opts,
  )
  expect(faces.map(({did, stories}) => [did, stories.length])).toEqual([
    ['did:plc:amina', 2],
    ['did:plc:tom', 1],
  ])
  expect(oldestFirst(faces[0]!).map(({text}) => text)).toEqual(['b', 'a'])
  expect(facesOf([first], undefined, undefined)).toEqual([])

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

test('a seen story stays seen', () => {
  expect(deviceStorySeen('at://a')).toBe(false)
  markStorySeen('at://a')
  markStorySeen('at://b')
  expect([deviceStorySeen('at://a'), deviceStorySeen('at://c')]).toEqual([true, false])
})
