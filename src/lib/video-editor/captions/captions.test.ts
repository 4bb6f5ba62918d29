import {expect, test} from 'vitest'
import {lineAt, parseCues} from './cues'
import {captionFiles, captionTracks, chooseTrack} from './playlist'

const HOME = 'https://video.test/a%3Ab/cid/playlist.m3u8'
const track = (lang: string, uri: string, type = 'SUBTITLES') =>
  `#EXT-X-MEDIA:TYPE=${type},GROUP-ID="c",NAME="a, \\"b",LANGUAGE="${lang}",DEFAULT=NO,URI="${uri}"`

test('captions come from the server of the playlist alone', () => {
  const playlist = [
    '#EXTM3U',
    track('en', 'captions/en.m3u8'),
    track('fr', 'https://video.test/fr.m3u8?a=1,2'),
    track('de', 'https://elsewhere.test/de.m3u8'),
    track('es', 'file:///data/es.m3u8'),
    track('it', 'it.m3u8', 'AUDIO'),
    '#EXT-X-STREAM-INF:BANDWIDTH=1',
    'one.m3u8',
  ].join('\r\n')
  expect(captionTracks(playlist, HOME)).toEqual([
    {lang: 'en', uri: 'https://video.test/a%3Ab/cid/captions/en.m3u8'},
    {lang: 'fr', uri: 'https://video.test/fr.m3u8?a=1,2'},
  ])
  const parts = ['#EXTINF:4,', 'one.vtt', '', '#EXTINF:4,', '//elsewhere.test/two.vtt'].join('\n')
  expect(captionFiles(parts, HOME)).toEqual(['https://video.test/a%3Ab/cid/one.vtt'])
})

test.each([
  ['the app’s language', ['ar', 'fr'], 'ar'],
  ['a language of the post, whatever its country', ['de', 'fr-CA'], 'fr'],
  ['the first one', ['de'], 'en-GB'],
])('takes %s', (_, langs, chosen) => {
  const tracks = ['en-GB', 'fr', 'ar'].map(lang => ({lang, uri: lang}))
  expect(chooseTrack(tracks, langs)?.lang).toBe(chosen)
})

test('reads lines and their times', () => {
  const file = `\ufeffWEBVTT - some words

NOTE 00:01.000 is no time

STYLE
::cue {color: red}

first
00:01.000 --> 00:02.500 align:start
<v Lea>Salt &amp; <i>pepper</i>
and &lt;oil&gt;

01:00:00,000 --> 01:00:01,000
late

00:05.000 --> 00:04.000
backwards

00:02.000 --> 00:03.000
over`
  const cues = parseCues(file.replace(/\n/g, '\r\n'))
  expect(cues.map(({start, end}) => [start, end])).toEqual([
    [1, 2.5],
    [3600, 3601],
    [2, 3],
  ])
  expect([0.9, 1, 2.2, 2.5, 3600.5].map(second => lineAt(cues, second))).toEqual([
    '',
    'Salt & pepper\nand <oil>',
    'Salt & pepper\nand <oil>\nover',
    'over',
    'late',
  ])
})
