/*
 * Turns a link into what is needed to play it in place, and tells how large the player is.
 * `parseEmbedPlayerFromUrl` picks a reader by host name and hands it the parts of the path; the
 * reader checks them and builds the player's address, or gives nothing. Links that no such reader
 * takes are then tried as GIFs. The resulting `type` leads `getPlayerAspect` to a size, while
 * `source` is the key under which `mayShowGif` finds the reader's choice.
 */
import {Dimensions} from 'react-native'
import {WEB_HOST} from '@/lib/links/hosts'
import {parseUrl} from '@/lib/links/urls'
import {giphyIdOf, giphyPage, parseKlipyGif, parseTenorGif, type Size} from './gifs'

export const embedPlayerSources = [
  'youtube',
  'youtubeShorts',
  'twitch',
  'spotify',
  'soundcloud',
  'appleMusic',
  'vimeo',
  'giphy',
  'tenor',
  'flickr',
] as const

/**
 * Derived from the list, so a source added there won't compile until `externalEmbedLabels` names
 * it, too.
 */
export type EmbedPlayerSource = (typeof embedPlayerSources)[number]

export const externalEmbedLabels: Record<EmbedPlayerSource, string> = {
  youtube: 'YouTube',
  youtubeShorts: 'YouTube Shorts',
  twitch: 'Twitch',
  spotify: 'Spotify',
  soundcloud: 'SoundCloud',
  appleMusic: 'Apple Music',
  vimeo: 'Vimeo',
  giphy: 'GIPHY',
  tenor: 'Tenor',
  flickr: 'Flickr',
}

type EmbedPlayerType =
  | 'youtube_video'
  | 'youtube_short'
  | 'twitch_video'
  | 'vimeo_video'
  | 'spotify_album'
  | 'spotify_playlist'
  | 'spotify_song'
  | 'soundcloud_track'
  | 'soundcloud_set'
  | 'apple_music_album'
  | 'apple_music_playlist'
  | 'apple_music_song'
  | 'giphy_gif'
  | 'tenor_gif'
  | 'flickr_album'

/** How a link can be played in place. */
export interface EmbedPlayerParams {
  type: EmbedPlayerType
  /**
   * Shorts count as a source apart from YouTube, with a choice of their own.
   */
  source: EmbedPlayerSource
  /** What the player loads. */
  playerUri: string
  /** The page whose description stands for a GIF. */
  metaUri?: string
  isGif?: boolean
  /**
   * Set by `readGif` alone. Its presence is enough for `mayShowGif`, so filling it in for another
   * source would pass over the reader's choice.
   */
  dimensions?: Size
}

/** GIFs of the GIF search come from its own service. Any other site learns of a reader who has agreed to it. */
export const mayShowGif = (
  {dimensions, source}: EmbedPlayerParams,
  choices: Readonly<Record<string, string | undefined>>,
) => dimensions !== undefined || choices[source] === 'show'

/**
 * The path comes without empty parts, so a slash at the end shifts nothing. `undefined` lets the
 * GIF readers have their turn.
 */
type Reader = (url: URL, path: string[]) => EmbedPlayerParams | undefined

/**
 * No slash, dot, "?" or "&" gets through, so an id can't change the path or the query of the
 * player's address it is put into.
 */
const ID = /^[\w-]+$/
const asId = (text: string | undefined | null) => (text && ID.test(text) ? text : undefined)

/** "1h2m3s", "95s" or "95". */
function secondsOf(time: string | null): number {
  // Every group may be absent and then counts as 0: "1m5s" gives 0, 1 and 5, thus 65. A text of
  // another form doesn't match at all and gives 0 as well.
  const [, hours = 0, minutes = 0, seconds = 0] =
    /^(?:(\d+)h)?(?:(\d+)m)?(?:(\d+)s?)?$/.exec(time ?? '') ?? []
  return Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds)
}

function youtube({searchParams}: URL, id: string | undefined, isShort = false) {
  if (!id) return undefined
  const query = new URLSearchParams({
    autoplay: '1',
    playsinline: '1',
    rel: '0',
    origin: `https://${WEB_HOST}`,
  })
  // `t` goes before `start`, even when it is empty, since `??` passes over null alone. A start of
  // 0 is left out of the query.
  const start = secondsOf(searchParams.get('t') ?? searchParams.get('start'))
  if (start) query.set('start', String(start))
  if (isShort) query.set('loop', '1')
  return {
    type: isShort ? 'youtube_short' : 'youtube_video',
    source: isShort ? 'youtubeShorts' : 'youtube',
    playerUri: `https://www.youtube.com/embed/${id}?${query}`,
  } as const
}

const readYoutube: Reader = (url, [kind, id]) => {
  if (kind === 'watch') return youtube(url, asId(url.searchParams.get('v')))
  if (kind === 'shorts') return youtube(url, asId(id), true)
  return kind === 'live' || kind === 'embed' ? youtube(url, asId(id)) : undefined
}

function twitch(player: string, params: Record<string, string>): EmbedPlayerParams {
  // Twitch plays only inside a page whose host is named as `parent`. It stands last, so that
  // `params` can't replace it.
  const query = new URLSearchParams({...params, autoplay: 'true', parent: WEB_HOST})
  return {type: 'twitch_video', source: 'twitch', playerUri: `${player}?${query}`}
}

const clip = (id: string | undefined) =>
  id ? twitch('https://clips.twitch.tv/embed', {clip: id}) : undefined

const readTwitch: Reader = (_url, [first, second, third]) => {
  const channel = asId(first)
  const id = asId(second)
  // "videos" would also pass for a channel's name, so it is looked at first. A bare name is a
  // channel only when nothing follows it: "/lea" plays, "/lea/about" doesn't.
  if (channel === 'videos') {
    return id ? twitch('https://player.twitch.tv/', {video: id}) : undefined
  }
  if (second === 'clip') return clip(asId(third))
  return channel && !second ? twitch('https://player.twitch.tv/', {channel}) : undefined
}

const spotifyTypes = {
  playlist: 'spotify_playlist',
  album: 'spotify_album',
  track: 'spotify_song',
} as const

const readSpotify: Reader = (_url, path) => {
  // A language may stand in front: "/intl-fr/track/ab12" is read as "track" and "ab12".
  const [kind, id] = path[0]?.startsWith('intl-') ? path.slice(1) : path
  // Own keys only, or "constructor" would count as a kind. The cast below relies on this check.
  if (!Object.hasOwn(spotifyTypes, kind ?? '') || !asId(id)) return undefined
  const type = spotifyTypes[kind as keyof typeof spotifyTypes]
  return {type, source: 'spotify', playerUri: `https://open.spotify.com/embed/${kind}/${id}`}
}

const readSoundcloud: Reader = (url, [user, second, third]) => {
  const isSet = second === 'sets' && !!third
  // Two parts are a track; three are taken only as "/user/sets/name".
  if (!user || !second || (third && !isSet)) return undefined
  const query = new URLSearchParams({
    url: url.origin + url.pathname,
    auto_play: 'true',
    visual: 'false',
    hide_related: 'true',
  })
  return {
    type: isSet ? 'soundcloud_set' : 'soundcloud_track',
    source: 'soundcloud',
    playerUri: `https://w.soundcloud.com/player/?${query}`,
  }
}

/**
 * The third part, the title, is skipped: in "/fr/album/x/12" the id is 12.
 */
const readAppleMusic: Reader = ({pathname, searchParams}, [country, kind, , id]) => {
  const song = asId(searchParams.get('i'))
  const isList = kind === 'album' || kind === 'playlist'
  if (!/^[a-z]{2}$/.test(country ?? '') || !(isList || kind === 'song')) return undefined
  // Looser than `asId`, as ids of playlists hold a dot: "pl.u-1".
  if (!/^[\w.-]+$/.test(id ?? '')) return undefined
  // `i` picks one song of an album, so "/fr/album/x/12?i=34" gets the low player of a song, not
  // the tall one of a list.
  const type = song || !isList ? 'apple_music_song' : (`apple_music_${kind}` as const)
  const playerUri = `https://embed.music.apple.com${pathname}${song ? `?i=${song}` : ''}`
  return {type, source: 'appleMusic', playerUri}
}

const readVimeo: Reader = (_url, path) => {
  const [id, hash] = path[0] === 'video' ? path.slice(1) : path
  if (!/^\d+$/.test(id ?? '')) return undefined
  // The part after the number is the key to an unlisted video: "/123/ab" becomes `h=ab`. Without
  // one, nothing is spread in.
  const query = new URLSearchParams({autoplay: '1', ...(asId(hash) && {h: hash})})
  const playerUri = `https://player.vimeo.com/video/${id}?${query}`
  return {type: 'vimeo_video', source: 'vimeo', playerUri}
}

/**
 * Gives no `dimensions`, so `mayShowGif` asks for the reader's choice.
 */
const readGiphy: Reader = url => {
  const id = giphyIdOf(url)
  return id
    ? {
        type: 'giphy_gif',
        source: 'giphy',
        isGif: true,
        metaUri: giphyPage(id),
        playerUri: `https://i.giphy.com/media/${id}/200.webp`,
      }
    : undefined
}

const readGif: Reader = url => {
  const tenor = parseTenorGif(url)
  const gif = tenor.success ? tenor : parseKlipyGif(url)
  if (!gif.success) return undefined
  const {playerUri, dimensions} = gif
  // Klipy's GIFs bear Tenor's type and source, too.
  return {type: 'tenor_gif', source: 'tenor', isGif: true, playerUri, dimensions}
}

const readFlickr: Reader = (_url, [first, user, kind, id]) => {
  const isAlbum = first === 'photos' && !!user && (kind === 'albums' || kind === 'sets')
  if (!isAlbum || !/^\d+$/.test(id ?? '')) return undefined
  const playerUri = `https://embedr.flickr.com/photosets/${id}`
  return {type: 'flickr_album', source: 'flickr', playerUri}
}

/** Whole host names; a name that ends with one of them is another site. */
const readers: Record<string, Reader> = {
  'youtube.com': readYoutube,
  'm.youtube.com': readYoutube,
  'music.youtube.com': readYoutube,
  'youtu.be': (url, [id]) => youtube(url, asId(id)),
  'twitch.tv': readTwitch,
  'm.twitch.tv': readTwitch,
  'clips.twitch.tv': (_url, [id]) => clip(asId(id)),
  'open.spotify.com': readSpotify,
  'soundcloud.com': readSoundcloud,
  'm.soundcloud.com': readSoundcloud,
  'music.apple.com': readAppleMusic,
  'vimeo.com': readVimeo,
  'player.vimeo.com': readVimeo,
  'flickr.com': readFlickr,
}

export function parseEmbedPlayerFromUrl(address: string): EmbedPlayerParams | undefined {
  const url = parseUrl(address)
  if (!url || !/^https?:$/.test(url.protocol)) return undefined
  const host = url.hostname.toLowerCase().replace(/^www\./, '')
  // `readers` is a plain object, so a host called "constructor" would otherwise find an inherited
  // function.
  const read = Object.hasOwn(readers, host) ? readers[host] : undefined
  // The GIF readers check the host themselves, which is why theirs are not among `readers`.
  return (
    read?.(url, url.pathname.split('/').filter(Boolean)) ?? readGif(url, []) ?? readGiphy(url, [])
  )
}

const WIDE = {aspectRatio: 16 / 9}
const LISTS = 380
/**
 * Types that are absent here, such as videos, fall back to `WIDE`.
 */
const heights: Partial<Record<EmbedPlayerType, number>> = {
  spotify_album: LISTS,
  spotify_playlist: LISTS,
  apple_music_album: LISTS,
  apple_music_playlist: LISTS,
  soundcloud_set: LISTS,
  soundcloud_track: 165,
  apple_music_song: 150,
}

/** A low screen gets a squarer short, so that its controls stay in view. */
const isLowScreen = Dimensions.get('window').height < 600

/** The size of a player: its width over its height, or a fixed height in points. */
export function getPlayerAspect({
  type,
  hasThumb,
  width,
}: {
  type: EmbedPlayerType
  hasThumb: boolean
  width: number
}): {aspectRatio: number} | {height: number} {
  // Comes before the type: without a picture even a song gets 16 by 9.
  if (!hasThumb) return WIDE
  // At a width of 320 that is about 325 high instead of 379.
  if (type === 'youtube_short') return {aspectRatio: isLowScreen ? 63 / 64 : 27 / 32}
  if (type === 'spotify_song') return {height: width <= 300 ? 155 : 232}
  const height = heights[type]
  return height ? {height} : WIDE
}
