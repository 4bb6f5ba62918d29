/*
 * Checks which picture a post lends to its tile, and what the story camera is told of a sound. The
 * embeds are bare objects with just the fields that the lookup needs.
 */
import {expect, test} from 'vitest'
import type {EmbedView} from '@/atproto/lexicon/embed'
import {getPostThumbnail} from '@/lib/sounds/post-thumbnail'
import {cameraSound, nameForExtraction} from './camera'

const video = {$type: 'app.zudi.embed.video#view', cid: 'a', playlist: 'a', thumbnail: 'still'}
const images = {$type: 'app.zudi.embed.images#view', images: [{thumb: 'one'}, {thumb: 'two'}]}
const link = {$type: 'app.zudi.embed.external#view', external: {uri: 'a', thumb: 'card'}}
const quote = {$type: 'app.zudi.embed.record#view', record: {}}
/**
 * The type comes after the spread, or the plain quote's type would win.
 */
const beside = (media: object) => ({...quote, $type: 'app.zudi.embed.recordWithMedia#view', media})

test.each([
  ['nothing', undefined, null],
  ['a video', video, 'still'],
  ['a video without a still', {...video, thumbnail: undefined}, null],
  ['pictures', images, 'one'],
  ['a quote with pictures', beside(images), 'one'],
  ['a quote with a video', beside(video), 'still'],
  ['a link', link, 'card'],
  ['a quote', quote, null],
])('the picture of a post with %s', (_, embed, picture) => {
  expect(getPostThumbnail({embed: embed as unknown as EmbedView})).toBe(picture)
})

test('the camera gets a sound that can be heard, and a name for it', () => {
  const sound = {id: 'a', status: 'ready', audioUrl: 'https://a.test/a'} as const
  // Longer than both limits, so that the cut at 60 for the camera and at 100 for extraction can be
  // seen.
  const long = 'x'.repeat(150)
  expect(cameraSound(sound, long, 'Original sound')).toEqual({
    soundId: 'a',
    soundTitle: 'x'.repeat(60),
    soundAudioUrl: 'https://a.test/a',
    soundDurationMs: 0,
  })
  expect(cameraSound(sound, '', 'Original sound')?.soundTitle).toBe('Original sound')
  // The sound's own title wins over the fallback, which wins over the name for untitled sounds.
  expect(cameraSound({...sound, title: 'Oud'}, long, '')?.soundTitle).toBe('Oud')
  // Without an address there is no camera sound, even though the record exists.
  expect(cameraSound({id: 'a', status: 'processing'}, '', '')).toBeUndefined()
  expect(nameForExtraction(long, '')).toHaveLength(100)
})
