import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {ProfileView} from '@/atproto/lexicon/actor'
import type {EmbedView} from '@/atproto/lexicon/embed'
import {mockLabel, mockNotification, mockPost, mockProfile} from '@/atproto/moderation/mock'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Text} from '@/components/Text/Text'

vi.mock('expo-image', () => ({
  Image: ({accessibilityLabel}: {accessibilityLabel?: string}) => (
    <img alt="" aria-label={accessibilityLabel} />
  ),
}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))
const navigation = vi.hoisted(() => ({push: vi.fn()}))
const useIsInSight = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/in-sight', () => ({useIsInSight}))
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => navigation}))
vi.mock('@/state/session', async original => ({
  ...(await original<object>()),
  useSession: () => ({currentAccount: {did: 'did:web:me.test'}}),
}))
vi.mock('@/state/messages/queries/people', () => ({
  useGetConvoForMembers: ({onSuccess}: {onSuccess: (found: object) => void}) => ({
    mutate: () => onSuccess({convo: {id: 'talk'}}),
  }),
}))
vi.mock('@/components/people/UserAvatar/PreviewableUserAvatar', () => ({
  PreviewableUserAvatar: () => null,
}))

const {Embed} = await import('@/components/media/previews/Embed')
const {AdditionalPostText} = await import('./AdditionalPostText')
const {mayGreet, SayHelloBtn} = await import('./actions')
const {ExpandListPressable} = await import('./authors')
const {NotificationFeedItem} = await import('./NotificationFeedItem')

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const GIF = 'https://media.tenor.com/someAAAAC/cat.gif?hh=200&ww=300'
const prefs = {adultContentEnabled: true, labels: {}, mutedWords: [], hiddenPosts: []}
const moderationOpts = {
  prefs: {...prefs, labelers: [{did: 'did:plc:l', labels: {}}]},
} as unknown as ModerationOpts
const images = {
  $type: 'app.zudi.embed.images#view',
  images: ['one', 'two'].map(alt => ({thumb: `https://a.test/${alt}`, fullsize: '', alt})),
}
const link = (uri: string, thumb?: string) => ({
  $type: 'app.zudi.embed.external#view',
  external: {uri, title: 'a card', description: '', thumb},
})
const video = (presentation?: string) => ({
  $type: 'app.zudi.embed.video#view',
  cid: '',
  playlist: '',
  thumbnail: 'https://a.test/v',
  alt: 'a video',
  presentation,
})
const quote = {record: {$type: 'app.zudi.embed.record#viewNotFound', uri: '', notFound: true}}
const withMedia = (media: object) => ({
  $type: 'app.zudi.embed.recordWithMedia#view',
  record: quote,
  media,
})

test.each<[string, object | undefined, string[], boolean]>([
  ['pictures', images, ['one', 'two'], false],
  ['a GIF', link(GIF, 'https://a.test/g'), ['a card'], true],
  ['a GIF without a picture', link(GIF), [], false],
  ['a link card', link('https://a.test', 'https://a.test/c'), [], false],
  ['a video', video(), ['a video'], false],
  ['a video that is a GIF', video('gif'), ['a video'], true],
  ['a quote with pictures', withMedia(images), ['one', 'two'], false],
  ['a quote with a quote with pictures', withMedia(withMedia(images)), [], false],
  ['a quote', {$type: 'app.zudi.embed.record#view', ...quote}, [], false],
  ['nothing', undefined, [], false],
])('a post with %s shows what it carries', (_, embed, labels, isGif) => {
  const {container} = render(
    <I18nProvider i18n={i18n}>
      <Embed embed={embed as EmbedView} />
    </I18nProvider>,
  )
  const shown = [...container.querySelectorAll('[aria-label]')]
  expect(shown.map(one => one.getAttribute('aria-label'))).toEqual(labels)
  expect(Boolean(screen.queryByText('GIF'))).toBe(isGif)
})

test.each([
  ['porn', 1, 0],
  ['!warn', 0, 0],
  ['spoiler', 1, 2],
])('of a post with the label "%s" so much is shown', (val, texts, pictures) => {
  const post = mockPost({
    record: {text: 'Look'},
    embed: images as EmbedView,
    labels: [
      mockLabel({val, uri: 'at://did:web:sample.test/app.zudi.feed.post/sample', src: 'did:plc:l'}),
    ],
  })
  render(
    <I18nProvider i18n={i18n}>
      <AdditionalPostText post={post} moderationOpts={moderationOpts} />
    </I18nProvider>,
  )
  expect(screen.queryAllByText('Look').length).toBe(texts)
  expect(screen.queryAllByLabelText(/one|two/).length).toBe(pictures)
})

test('who listens hears what was answered, too, and the time last', () => {
  const subject = mockPost({record: {text: 'With mint?'}})
  const author = mockProfile({displayName: 'Youssef'})
  const indexedAt = new Date(Date.now() - 5.5 * 60_000).toISOString()
  const about = {reason: 'reply', record: subject.record, uri: subject.uri, indexedAt} as const
  const notification = mockNotification({author, ...about})
  render(
    <I18nProvider i18n={i18n}>
      <NotificationFeedItem
        item={{_reactKey: '1', type: 'reply', notification, subject}}
        moderationOpts={moderationOpts}
        highlightUnread
      />
    </I18nProvider>,
  )
  screen.getByRole('link', {name: /Youssef.* replied to you, With mint\?, 5m$/})
})

test.each([
  [undefined, false, true],
  ['all', false, true],
  ['following', false, false],
  ['following', true, true],
  ['none', true, false],
])(
  'who takes messages from "%s" and follows back: %s, can be greeted: %s',
  (allowIncoming, follows, can) => {
    const viewer = {followedBy: follows ? 'at://x' : undefined}
    const associated = allowIncoming ? {chat: {allowIncoming}} : undefined
    expect(mayGreet({...mockProfile(), viewer, associated} as ProfileView)).toBe(can)
  },
)

test.each([
  ['opens for whoever waits for it', true, 1],
  ['calls nobody back who has gone on', false, 0],
])('a conversation that was found %s', (_, isInSight, times) => {
  navigation.push.mockClear()
  useIsInSight.mockReturnValue(isInSight)
  render(
    <I18nProvider i18n={i18n}>
      <SayHelloBtn profile={mockProfile()} />
    </I18nProvider>,
  )
  fireEvent.click(screen.getByRole('button', {name: 'Say hello'}))
  expect(navigation.push).toHaveBeenCalledTimes(times)
})

test('only several people can be unfolded', () => {
  const toggle = vi.fn()
  const faces = (many: boolean) => (
    <ExpandListPressable hasMultipleAuthors={many} onToggleAuthorsExpanded={toggle}>
      <Text>faces</Text>
    </ExpandListPressable>
  )
  const {rerender} = render(faces(false))
  screen.getByText('faces').click()
  expect(toggle).not.toHaveBeenCalled()
  rerender(faces(true))
  screen.getByText('faces').click()
  expect(toggle).toHaveBeenCalledTimes(1)
})
