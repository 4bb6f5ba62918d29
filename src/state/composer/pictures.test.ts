/*
 * Checks which picture addresses a listing gets, from a post still being written and from one that
 * is out. The mocked encoder and film reader write what they were asked for into the path, so the
 * expected addresses show the whole way from source to upload.
 */
import {expect, test, vi} from 'vitest'
import {createInitialImages} from './gallery'
import {extractMediaFromEmbed, listingPictures} from './pictures'
import {createComposerState, postReducer} from './state'

vi.mock('@/platform/photos', () => ({
  // The width that was asked for ends up in the path; 0 means that none was, so the picture keeps
  // its size.
  encodeImage: async (path: string, {width = 0}) => ({path: `${path} ${width}`}),
  dropImage: () => {},
}))
vi.mock('@/platform/video-files', () => ({
  frameAt: async (uri: string, seconds: number) => ({path: `${uri}@${seconds}`, width: 720}),
}))

const [empty] = createComposerState({}).thread.posts
/**
 * Answers in both shapes that `listingPictures` reads: the address in `full`, or in `urls.full`
 * beside an empty `full`.
 */
const upload = async (uri: string) => {
  if (uri.startsWith('lost')) throw new Error('No network')
  return uri.startsWith('old') ? {full: uri} : {full: '', urls: {full: uri}}
}

test('a thing is shown by the pictures of its post, without those that did not arrive', async () => {
  const pictures = Object.entries({wide: 3000, lost: 1000, old: 1000})
  const images = createInitialImages(pictures.map(([uri, width]) => ({uri, width, height: 500})))
  const post = postReducer(empty!, {type: 'embed_add_images', images})
  // 3000 is over the limit and becomes 1200, while 1000 is left alone. The failed upload is
  // skipped without stopping the one after it.
  expect(await listingPictures(post, upload)).toEqual({
    images: ['wide 1200', 'old 0'],
    hasVideo: false,
  })
})

test('a thing with a film is shown by one picture out of it', async () => {
  const asset = {uri: 'a.mp4', mimeType: 'video/mp4', width: 1080, height: 1920}
  const abortController = new AbortController()
  const post = postReducer(empty!, {type: 'embed_add_video', asset, abortController})
  // The frame is taken at 0.5 seconds and is 720 wide, below 1200, so no width is asked for.
  expect(await listingPictures(post, upload)).toEqual({images: ['a.mp4@0.5 0'], hasVideo: true})
})

test('the pictures of a post that is out are found, also beside a quote', () => {
  const image = {$type: 'blob' as const, ref: {$link: 'cid'}, mimeType: 'image/png', size: 1}
  const media = {$type: 'app.zudi.embed.images' as const, images: [{image, alt: ''}]}
  const record = {$type: 'app.zudi.embed.record' as const, record: {uri: '', cid: ''}}
  const both = {$type: 'app.zudi.embed.recordWithMedia' as const, record, media}
  const film = {$type: 'app.zudi.embed.video' as const, video: image}
  const images = [expect.stringMatching(/\/img\/feed_fullsize\/plain\/did:a\/cid@jpeg$/)]
  // The pictures lie one level deeper here, in the `media` beside the quote.
  expect(extractMediaFromEmbed(both, 'did:a')).toEqual({images, hasVideo: false})
  expect(extractMediaFromEmbed(film, 'did:a')).toEqual({images: [], hasVideo: true})
  expect(extractMediaFromEmbed(undefined, 'did:a')).toEqual({images: [], hasVideo: false})
})
