import {beforeEach, expect, test, vi} from 'vitest'
import {MIRVAK_API_URL} from '@/env'
import {logger} from '@/logger'
import {setAudioMode} from '@/platform/audio'
import {resolvePlaybackUrl} from './playback-url'
import {AudioSessionManager} from './session'
import {formatDurationHuman, formatTime, parseDuration} from './time'

vi.mock('@/platform/audio', () => ({setAudioMode: vi.fn()}))
beforeEach(() => void vi.mocked(setAudioMode).mockReset())

test('the phone is asked for a mode that it does not have yet, and again after a refusal', async () => {
  const told = vi.spyOn(logger, 'error').mockReturnValue()
  await AudioSessionManager.reset()
  expect(setAudioMode).not.toHaveBeenCalled()

  vi.mocked(setAudioMode).mockRejectedValueOnce(new Error('In a call'))
  await AudioSessionManager.configureForPlayback()
  expect(AudioSessionManager.getCurrentMode()).toBe('idle')
  expect(told).toHaveBeenCalledWith('AudioSessionManager: failed to configure for playback', {
    error: 'In a call',
  })

  await AudioSessionManager.configureForPlayback()
  await AudioSessionManager.configureForPlayback()
  expect(AudioSessionManager.getCurrentMode()).toBe('playback')
  await AudioSessionManager.configureForRecording()
  expect(vi.mocked(setAudioMode).mock.calls).toEqual(
    [false, false, true].map(allowsRecording => [{allowsRecording}]),
  )
})

const AUDIO = `${MIRVAK_API_URL}/api/v1/library/audio`

test.each([
  ['a video’s sound', {url: 'x', youtubeId: 'a b'}, `${AUDIO}/youtube/a%20b`],
  ['the archive', {url: 'x', isArchive: true}, `${AUDIO}/archive/the%2Fslug`],
  ['a film', {url: 'https://a.test/one.mp4'}, `${AUDIO}/the%2Fslug`],
  ['a sound', {url: 'https://a.test/one.mp3'}, 'https://a.test/one.mp3'],
  ['nothing', {}, undefined],
  [
    'a dub',
    {id: 'slug::ar', url: 'https://a.test/ar.mp4', youtubeId: 'x', isArchive: true},
    'https://a.test/ar.mp4',
  ],
])('plays %s from its place', (_, source, address) => {
  expect(resolvePlaybackUrl({documentSlug: 'the/slug', ...source})).toBe(address)
})

test('times and lengths are written, and read again', () => {
  const times = [0, 59.9, 65, 3599, 3725, -1, Number.NaN, Number.POSITIVE_INFINITY].map(formatTime)
  expect(times).toEqual(['0:00', '0:59', '1:05', '59:59', '1:02:05', '0:00', '0:00', '0:00'])
  const lengths = [3720, 3600, 600, 59, 0, Number.NaN].map(formatDurationHuman)
  expect(lengths).toEqual(['1h 2min', '1h', '10 min', '< 1 min', '', ''])
  const read = ['4:05', '1:02:03', '75', '', null, 'a:b', '-5:00', '1:2:3:4'].map(parseDuration)
  expect(read).toEqual([245, 3723, 0, 0, 0, 0, 0, 0])
})
