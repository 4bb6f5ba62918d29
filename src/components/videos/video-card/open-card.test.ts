import {renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import type {VideoFeedSource} from '@/state/videos/source'
import type {CardDoor} from './open-card'

const openPost = vi.hoisted(() => vi.fn())
vi.mock('@/components/posts/open-post', () => ({useOpenPost: () => openPost}))
const {closeVideoLightbox, getVideoLightbox} = await import('@/state/videos/lightbox')
const {useOpenCard} = await import('./open-card')

const image = {$type: 'app.zudi.embed.images#view', images: [{thumb: 'bowl.jpg'}]}
const video = {$type: 'app.zudi.embed.video#view', thumbnail: 'wheel.jpg', playlist: 'wheel.m3u8'}
const sourceContext: VideoFeedSource = {type: 'uris', uris: ['at://a/post/1']}
const plain = {ui: () => ({blurs: []})} as never
const covered = {ui: () => ({blurs: [{}]})} as never

const drawn = {
  measureInWindow: (tell: (...box: number[]) => void) => tell(8, 90, 180, 240),
} as never

async function press(embed: object, about: Partial<CardDoor> = {}, frame: never | null = drawn) {
  const post = {uri: 'at://a/post/1', record: {text: ''}, embed} as PostView
  const door = {post, moderation: plain, sourceContext, ...about}
  const {result} = renderHook(() => useOpenCard(door, {current: frame}, 0.75))
  await result.current({} as never)
  return getVideoLightbox()
}

beforeEach(() => {
  openPost.mockReset()
  closeVideoLightbox()
})

test('a video grows out of its tile, and pictures only where they don’t open their thread', async () => {
  const opened = {sourceContext, initialPostUri: 'at://a/post/1', aspectRatio: 0.75, flight: false}
  expect(await press(video, {imagesOpenThread: true})).toMatchObject({
    ...opened,
    contentType: 'video',
    thumbnailUri: 'wheel.jpg',
    thumbRect: {x: 8, y: 90, width: 180, height: 240, pageX: 8, pageY: 90},
  })
  expect(await press(video, {forcePostThread: true})).toMatchObject({contentType: 'image'})
  expect(await press(image)).toMatchObject({contentType: 'image', thumbnailUri: 'bowl.jpg'})
  expect(openPost).not.toHaveBeenCalled()

  closeVideoLightbox()
  expect(await press(image, {imagesOpenThread: true})).toBeNull()
  expect(openPost).toHaveBeenCalledOnce()
})

test('what can’t open its thread opens full screen, as does a card that is not drawn', async () => {
  openPost.mockImplementation(() => {
    throw new Error('Invalid address')
  })
  expect(await press(image, {imagesOpenThread: true})).toMatchObject({contentType: 'image'})
  const lightbox = await press(video, {sourceContext: () => sourceContext}, null)
  expect(lightbox).toMatchObject({sourceContext, thumbRect: null})
  expect(lightbox).not.toHaveProperty('flight')
})

test('a covered picture is not shown on its way, either', async () => {
  expect(await press(video, {moderation: covered})).toMatchObject({thumbnailUri: null})
})
