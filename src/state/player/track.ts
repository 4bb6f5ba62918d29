import {DUB_MARK} from '@/lib/player/playback-url'

/** What the library's player plays. */
export interface AudioTrack {
  /** The document's slug, with a mark behind it for its Arabic dub. */
  id: string
  url?: string
  title: string
  /** May be empty. */
  author: string
  authorSlug?: string
  documentSlug: string
  /** "4:05" or "1:02:03", until the player knows better. */
  durationStr?: string
  artworkUrl?: string
  youtubeId?: string
  isArchive?: boolean
}

export const isDub = (id: string) => id.endsWith(DUB_MARK)

/** The id of the document's own sound, also while its dub plays. */
export const ownId = (id: string) => (isDub(id) ? id.slice(0, -DUB_MARK.length) : id)

/** The Arabic dub of a document that plays, or could. */
export const dubOf = (track: AudioTrack, url: string): AudioTrack => ({
  ...track,
  id: ownId(track.id) + DUB_MARK,
  url,
})
