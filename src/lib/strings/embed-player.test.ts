/*
 * Checks which web addresses become players and how large these are drawn. Accepted and refused
 * addresses both go through `parseEmbedPlayerFromUrl`; the sizes come from `getPlayerAspect` and
 * `getGifDims`.
 */
import {expect, test} from 'vitest'
import {getPlayerAspect, parseEmbedPlayerFromUrl} from './embed-player'
import {getGifDims, isTenorGifUri} from './gifs'

// Each row has an address, the type it must get and a pattern for what the player loads. "t=1m5s"
// must arrive as 65 seconds, "intl-fr" must be gone from the Spotify path, and Tenor's "AAAAC"
// must have become "AAAAM".
test.each([
  ['https://www.youtube.com/watch?v=abc_-1&t=1m5s', 'youtube_video', /embed\/abc_-1\?.*start=65/],
  ['https://youtu.be/abc', 'youtube_video', /embed\/abc\?/],
  ['https://m.youtube.com/shorts/abc', 'youtube_short', /embed\/abc\?/],
  ['https://www.twitch.tv/lea', 'twitch_video', /channel=lea.*parent=mirvak/],
  ['https://twitch.tv/videos/12', 'twitch_video', /video=12/],
  ['https://twitch.tv/lea/clip/Good-1', 'twitch_video', /clip=Good-1/],
  ['https://open.spotify.com/intl-fr/track/ab12', 'spotify_song', /embed\/track\/ab12$/],
  ['https://soundcloud.com/lea/sets/x', 'soundcloud_set', /url=https%3A%2F%2Fsoundcloud.com/],
  ['https://soundcloud.com/lea/song', 'soundcloud_track', /player/],
  ['https://music.apple.com/fr/album/x/12?i=34', 'apple_music_song', /embed.*12\?i=34$/],
  ['https://music.apple.com/fr/playlist/x/pl.u-1', 'apple_music_playlist', /pl.u-1$/],
  ['https://vimeo.com/123/ab', 'vimeo_video', /video\/123\?.*h=ab/],
  ['https://giphy.com/gifs/a-cat-Ab12', 'giphy_gif', /media\/Ab12\//],
  ['https://media3.giphy.com/media/v1.xyz/Ab12/giphy.WEBP', 'giphy_gif', /media\/Ab12\//],
  ['https://media.tenor.com/1AAAAC/a.gif?hh=3&ww=4', 'tenor_gif', /\/1AAAAM\/a\.gif$/],
  ['https://static.klipy.com/a/b.gif?hh=3&ww=4', 'tenor_gif', /klipy\.com\/a\/b\.gif$/],
  ['https://www.flickr.com/photos/lea/albums/12', 'flickr_album', /photosets\/12/],
])('%s is played as %s', (address, type, playerUri) => {
  const player = parseEmbedPlayerFromUrl(address)
  expect(player?.type).toBe(type)
  expect(player?.playerUri).toMatch(playerUri)
})

// Hosts must match whole, "%2F..%2Fevil" is decoded before its check and fails it, and a missing
// `hh` counts as 0. "constructor" is a name that plain objects inherit, so a careless lookup would
// find a reader for it.
test.each([
  'https://evil.example/?youtube.com/watch?v=abc',
  'https://youtube.com.evil.example/watch?v=abc',
  'https://youtube.com/watch?v=%2F..%2Fevil',
  'https://notklipy.com/a.gif?hh=3&ww=4',
  'https://media.giphy.com.evil.example/media/Ab12/a.gif',
  'https://media.tenor.com/1AAAAC/a.gif?hh=0&ww=4',
  'https://media.tenor.com/1AAAAC/a.gif?ww=4',
  'https://media.tenor.com/1AAAAB/a.gif?hh=3&ww=4',
  'javascript://youtube.com/watch?v=abc',
  'https://constructor/',
  'https://vimeo.com/about',
  'cats',
])('%s is no player', address => {
  expect(parseEmbedPlayerFromUrl(address)).toBeUndefined()
  expect(isTenorGifUri(address)).toBe(false)
})

// 300 is the last width with the low song player. A GIF of 100 by 200 scales to 150 high in a view
// of 300; one of 400 by 200 would be 600 high, so it stops at 250 and narrows to 125.
test('players and GIFs keep to their boxes', () => {
  const song = (width: number) => getPlayerAspect({type: 'spotify_song', hasThumb: true, width})
  expect([song(300), song(301)]).toEqual([{height: 155}, {height: 232}])
  expect(getPlayerAspect({type: 'spotify_song', hasThumb: false, width: 300})).toEqual({
    aspectRatio: 16 / 9,
  })
  expect(getGifDims(100, 200, 300)).toEqual({height: 150, width: 300})
  expect(getGifDims(400, 200, 300)).toEqual({height: 250, width: 125})
})
