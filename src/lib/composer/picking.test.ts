import {expect, test} from 'vitest'
import {isAnimatedGif} from './animated-gif'
import {type AssetType, type PickedAsset, processImagePickerAssets} from './picking'

/** A GIF of one grey point, shown so many times. */
function gifOf(frames: number) {
  const header = [...'GIF89a'].map(letter => letter.charCodeAt(0))
  const screen = [1, 0, 1, 0, 0x80, 0, 0, 0x2c, 0x2c, 0x2c, 0, 0, 0]
  const loop = [0x21, 0xff, 11, ...'NETSCAPE2.0'].map(at =>
    typeof at === 'string' ? at.charCodeAt(0) : at,
  )
  const comment = [0x21, 0xfe, 2, 0x2c, 0x3b, 0]
  const frame = [0x21, 0xf9, 4, 0, 0, 0, 0, 0, 0x2c, 0, 0, 0, 0, 1, 0, 1, 0, 0, 2, 2, 0x44, 1, 0]
  const all = Array.from({length: frames}, () => frame).flat()
  return new Uint8Array([...header, ...screen, ...loop, 3, 1, 0, 0, 0, ...comment, ...all, 0x3b])
}

test('a GIF moves if it holds more than one picture', () => {
  expect(isAnimatedGif(gifOf(1)).isAnimated).toBe(false)
  expect(isAnimatedGif(gifOf(2)).isAnimated).toBe(true)
  expect(isAnimatedGif(gifOf(2).slice(0, 60)).isAnimated).toBe(false)
  expect(isAnimatedGif(new Uint8Array()).isAnimated).toBe(false)
})

const MINUTE = 60_000
const asset = (uri: string, mimeType?: string, duration?: number): PickedAsset => ({
  uri,
  mimeType,
  duration,
  width: 10,
  height: 10,
})
const photo = (name: string) => asset(`${name}.jpg`, 'image/jpeg')
const video = (name: string, duration?: number) => asset(`${name}.mp4`, 'video/mp4', duration)
const files: Record<string, Uint8Array> = {'still.gif': gifOf(1), 'moving.gif': gifOf(3)}

const take = async (picked: PickedAsset[], free = 4, allowedAssetTypes?: AssetType) => {
  const result = await processImagePickerAssets(picked, {
    selectionCountRemaining: free,
    allowedAssetTypes,
    read: async uri => files[uri],
  })
  return [result.type, result.assets.map(({uri}) => uri).join(' '), [...result.errors].join(' ')]
}

test('a post takes one kind of media, and says what it left out', async () => {
  const six = ['a', 'b', 'c', 'd', 'e', 'f'].map(photo)
  expect(await take(six)).toEqual(['image', 'a.jpg b.jpg c.jpg d.jpg', 'MaxImages'])
  expect(await take([photo('a'), photo('b'), video('v', 5)])).toEqual([
    'image',
    'a.jpg b.jpg',
    'MixedTypes',
  ])
  expect(await take([video('v', 5), photo('a')])).toEqual(['video', 'v.mp4', 'MixedTypes'])
  expect(await take([video('v', 5), video('w')])).toEqual(['video', 'v.mp4', 'MaxVideos'])
  expect(await take([video('v')])).toEqual(['video', '', 'Unsupported'])
  expect(await take([video('v', 60 * MINUTE), video('w', 5)])).toEqual([
    'video',
    '',
    'MaxVideos VideoTooLong',
  ])
  expect(await take([video('v', 5)], 4, 'image')).toEqual(['image', '', 'MixedTypes'])
})

test('what the phone does not name is known by its file', async () => {
  expect(await take([asset('file:///x/still.avif'), asset('x/A.JPG')])).toEqual([
    'image',
    'x/A.JPG',
    'Unsupported',
  ])
  expect(await take([asset('file:///clip.MOV', undefined, 5)])).toEqual([
    'video',
    'file:///clip.MOV',
    '',
  ])
  expect(await take([asset('data:image/png;base64,xx')])).toEqual([
    'image',
    'data:image/png;base64,xx',
    '',
  ])
  expect(await take([asset('still.gif'), photo('a')])).toEqual(['image', 'still.gif a.jpg', ''])
  expect(await take([asset('moving.gif'), photo('a')])).toEqual(['gif', 'moving.gif', 'MixedTypes'])
  expect(await take([asset('gone.gif')])).toEqual(['gif', 'gone.gif', ''])
})
