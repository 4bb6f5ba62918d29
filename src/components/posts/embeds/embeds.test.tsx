import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen, waitFor} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {EmbedView, ImageView, ViewRecord} from '@/atproto/lexicon/embed'
import {moderatePost} from '@/atproto/moderation/decide'
import {mockLabel, mockPost, mockProfile} from '@/atproto/moderation/mock'
import {rememberAspect} from '@/lib/media/aspects'
import * as persisted from '@/state/persisted'
import {App} from '@/state/queries/testing'
import {CardStyleProvider} from './context'
import {Embed} from './Embed'
import {aspectOf} from './pictures/aspect'
import {isBoxInView, isPlayerRequestAllowed} from './players/player-rules'

// Its module starts the framework's development tools, which need the bundler.
vi.mock('expo-image', () => ({Image: () => null}))

beforeEach(async () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  await persisted.init()
})
afterEach(cleanup)

const draw = (view: React.ReactElement) =>
  render(
    <I18nProvider i18n={i18n}>
      <App>{view}</App>
    </I18nProvider>,
  )

const pictures: EmbedView = {
  $type: 'app.zudi.embed.images#view',
  images: [{thumb: 'https://a.test/thumb', fullsize: 'https://a.test/full', alt: 'A cat'}],
}

function quote(text: string, embed?: EmbedView): EmbedView {
  const author = mockProfile({handle: 'lea.test'})
  const record: ViewRecord = {
    $type: 'app.zudi.embed.record#viewRecord',
    uri: `at://${author.did}/app.zudi.feed.post/${text}`,
    cid: 'c',
    author,
    value: {$type: 'app.zudi.feed.post', text, createdAt: ''},
    embeds: embed && [embed],
    indexedAt: new Date().toISOString(),
  }
  return {$type: 'app.zudi.embed.record#view', record}
}

const withMedia = (record: EmbedView) =>
  ({$type: 'app.zudi.embed.recordWithMedia#view', record, media: pictures}) as EmbedView

test.each([
  ['a post', false, ['first']],
  ['a chat message', true, ['first', 'second']],
])('in %s quotes are drawn to their depth', (_, allowNestedQuotes, texts) => {
  const embed = quote('first', withMedia(quote('second', quote('third'))))
  draw(<Embed embed={embed} allowNestedQuotes={allowNestedQuotes} />)
  const shown = ['first', 'second', 'third'].filter(text => screen.queryByText(text))
  expect(shown).toEqual(texts)
  expect(screen.getByLabelText('A cat')).toBeTruthy()
  expect(screen.getByLabelText('Post by lea.test: first')).toBeTruthy()
})

test('a labelled post covers its pictures, and a message without moderation does not', async () => {
  const post = mockPost({record: {text: ''}, embed: pictures})
  post.labels = [mockLabel({val: 'graphic-media', uri: post.uri, src: post.author.did})]
  const prefs = {
    adultContentEnabled: true,
    labels: {'graphic-media': 'warn' as const},
    labelers: [],
    mutedWords: [],
    hiddenPosts: [],
  }
  const moderation = moderatePost(post, {userDid: 'did:web:me.test', prefs})
  draw(<Embed embed={pictures} moderation={moderation} />)
  expect(screen.queryByLabelText('A cat')).toBeNull()
  screen.getByText('Show').click()
  await waitFor(() => screen.getByLabelText('A cat'))
  cleanup()
  draw(<Embed embed={pictures} />)
  expect(screen.getByLabelText('A cat')).toBeTruthy()
})

test('a plain card has no frame and cuts its text where it is told to', () => {
  draw(
    <CardStyleProvider value={{plain: true, lines: 3}}>
      <Embed embed={quote('first')} />
    </CardStyleProvider>,
  )
  expect(getComputedStyle(screen.getByText('first')).getPropertyValue('-webkit-line-clamp')).toBe(
    '3',
  )
})

test('a picture has the shape that its post tells, or had when it was loaded', () => {
  const image: ImageView = {thumb: 'https://a.test/1?x', fullsize: 'https://a.test/2', alt: ''}
  expect(aspectOf(image)).toBeUndefined()
  rememberAspect('https://a.test/2', 30, 10)
  expect(aspectOf({...image, aspectRatio: {width: 1, height: 0}})).toBe(3)
  rememberAspect('https://a.test/1', 20, 10)
  expect(aspectOf(image)).toBe(2)
  expect(aspectOf({...image, aspectRatio: {width: 1, height: 2}})).toBe(0.5)
})

const player = (source: 'youtube' | 'vimeo') => ({source, playerUri: 'https://play.test/1'})
test.each([
  ['https://play.test/1', 'vimeo', true],
  ['https://www.youtube.com/other', 'youtube', true],
  ['https://www.youtube.com/other', 'vimeo', false],
  ['https://evil.test/?youtube.com', 'youtube', false],
  ['https://notyoutube.com/', 'youtube', false],
  ['http://www.youtube.com/', 'youtube', false],
] as const)('%s in a player of %s: %s', (address, source, isAllowed) => {
  expect(isPlayerRequestAllowed(address, player(source))).toBe(isAllowed)
})

test('a player is out of sight under the notch, under the home bar and on the page beside', () => {
  const screen = {width: 390, height: 800, topInset: 40, bottomInset: 30}
  const sees = (top: number, left = 60) => isBoxInView({left, top, width: 300, height: 100}, screen)
  expect([-61, -60, 770, 771].map(top => sees(top))).toEqual([false, true, true, false])
  expect([-330, -200, 450].map(left => sees(300, left))).toEqual([false, true, false])
})
