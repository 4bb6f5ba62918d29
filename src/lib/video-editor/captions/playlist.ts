import {isSameOrigin, parseUrl} from '@/lib/links/urls'

/** One language of a video's captions. */
interface CaptionTrack {
  lang: string
  uri: string
}

/** The address that a playlist names; undefined when it leads to another server. */
function within(playlistUri: string, path: string | undefined): string | undefined {
  if (!path || !URL.canParse(path, playlistUri)) return
  const address = new URL(path, playlistUri)
  return isSameOrigin(address, parseUrl(playlistUri)) ? address.href : undefined
}

const linesOf = (playlist: string) => playlist.split(/\r?\n/).map(line => line.trim())

function attributesOf(line: string): Record<string, string> {
  const pairs = line.matchAll(/([A-Z0-9-]+)=(?:"([^"]*)"|([^",]*))/g)
  return Object.fromEntries([...pairs].map(([, name, quoted, plain]) => [name, quoted ?? plain]))
}

/** The captions that a video's playlist offers. */
export const captionTracks = (playlist: string, playlistUri: string): CaptionTrack[] =>
  linesOf(playlist).flatMap(line => {
    if (!line.startsWith('#EXT-X-MEDIA:')) return []
    const {TYPE, LANGUAGE = '', URI} = attributesOf(line)
    const uri = within(playlistUri, URI)
    return TYPE === 'SUBTITLES' && uri ? [{lang: LANGUAGE, uri}] : []
  })

/** The files that hold the captions of one language, in their order. */
export const captionFiles = (playlist: string, playlistUri: string): string[] =>
  linesOf(playlist).flatMap(line => {
    const uri = line && !line.startsWith('#') ? within(playlistUri, line) : undefined
    return uri ? [uri] : []
  })

const primary = (lang: string) => lang.toLowerCase().split('-')[0]

/** The first of these languages that there is, else whichever comes first. */
export const chooseTrack = (tracks: CaptionTrack[], langs: string[]): CaptionTrack | undefined =>
  langs
    .map(lang => tracks.find(track => primary(track.lang) === primary(lang)))
    .find(track => track !== undefined) ?? tracks[0]
