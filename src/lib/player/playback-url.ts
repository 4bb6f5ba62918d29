import {MIRVAK_API_URL} from '@/env'

/** Stands behind the slug of a document where its Arabic dub is meant. */
export const DUB_MARK = '::ar'

interface PlaybackSource {
  /** Of the track; a dub is always played from its own address. */
  id?: string
  url?: string
  documentSlug: string
  youtubeId?: string
  isArchive?: boolean
}

/** Where the sound of a document can be played: its own address, or the backend's. */
export function resolvePlaybackUrl({id, url, documentSlug, youtubeId, isArchive}: PlaybackSource) {
  if (id?.endsWith(DUB_MARK)) return url
  const audio = `${MIRVAK_API_URL}/api/v1/library/audio`
  if (youtubeId) return `${audio}/youtube/${encodeURIComponent(youtubeId)}`
  if (isArchive) return `${audio}/archive/${encodeURIComponent(documentSlug)}`
  if (url?.endsWith('.mp4')) return `${audio}/${encodeURIComponent(documentSlug)}`
  return url
}
