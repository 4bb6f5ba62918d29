import {beforeEach, expect, test, vi} from 'vitest'
import {findClip} from '@/lib/video-editor/composition'
import {readSoundLength} from '@/lib/video-editor/sound-length'
import {pickDocument} from '@/platform/documents'
import {type MediaFile, pickMedia} from '@/platform/photos'
import * as editor from '@/state/video-editor/store'
import {addClip, handleReplace} from './add-clip'

vi.mock('@/platform/photos', () => ({pickMedia: vi.fn()}))
vi.mock('@/platform/documents', () => ({pickDocument: vi.fn()}))
vi.mock('@/lib/video-editor/sound-length', () => ({readSoundLength: vi.fn()}))

const picks = (file: Partial<MediaFile>) =>
  vi
    .mocked(pickMedia)
    .mockResolvedValueOnce([{path: 'new', mime: 'video/mp4', ...file} as MediaFile])
const selected = () => {
  const {composition, selectedClipId} = editor.getEditorState()
  return findClip(composition.tracks, selectedClipId)
}

beforeEach(() => {
  vi.mocked(pickMedia).mockReset()
  editor.openEditor()
})

test('what the library does not tell of a clip is assumed', async () => {
  picks({})
  await addClip()
  expect(selected()).toMatchObject({type: 'video', durationMs: 10_000, width: 1080, height: 1920})
  picks({mime: 'image/png'})
  await addClip()
  expect(selected()).toMatchObject({type: 'image', startMs: 10_000, width: 1080, height: 1920})
})

test('what is picked for an editor that was closed meanwhile goes nowhere', async () => {
  vi.mocked(pickMedia).mockImplementationOnce(async () => {
    editor.openEditor()
    return [{path: 'late', mime: 'image/png'} as MediaFile]
  })
  await addClip()
  expect(selected()).toBeUndefined()
})

test('a film gives way to a picture, and a picture to a film, in their place', async () => {
  editor.addVideoClip('old', 4000, 100, 200)
  const {id} = selected()!
  editor.updateClip(id, {speed: 2})
  picks({duration: 6000})
  await handleReplace()
  expect(selected()).toMatchObject({id, uri: 'new', durationMs: 3000, trimEndMs: 6000, speed: 2})

  picks({mime: 'image/png', width: 10, height: 20})
  await handleReplace()
  expect(selected()).toMatchObject({
    id,
    type: 'image',
    durationMs: 3000,
    trimEndMs: 3000,
    width: 10,
  })
  // It has no source that would end.
  editor.trimClip(id, 0, 9000)
  expect(selected()?.durationMs).toBe(9000)

  picks({duration: 5000})
  await handleReplace()
  expect(selected()).toMatchObject({type: 'video', durationMs: 5000, speed: 1, volume: 1})
})

test('a sound gives way to a sound, and nothing can take the place of a text', async () => {
  editor.addAudioClip('old', 'Old', 4000)
  vi.mocked(pickDocument).mockResolvedValue({uri: 'new', name: 'beat.final.mp3'})
  vi.mocked(readSoundLength).mockResolvedValueOnce(7000).mockResolvedValueOnce(undefined)
  await handleReplace()
  expect(selected()).toMatchObject({title: 'beat.final.mp3', durationMs: 7000, trimEndMs: 7000})
  await handleReplace()
  expect(selected()).toMatchObject({durationMs: 7000})

  editor.addTextClip('Hello')
  await handleReplace()
  editor.selectClip(null)
  await handleReplace()
  expect(pickMedia).not.toHaveBeenCalled()
})
