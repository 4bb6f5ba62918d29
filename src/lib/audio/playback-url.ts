import {MIRVAK_API_URL} from '@/env'

export interface PlaybackSource {
  url?: string
  documentSlug: string
  youtubeId?: string
  isArchive?: boolean
}

/** Where the sound of a document can be played: its own address, or the backend's. */
export function resolvePlaybackUrl({url, documentSlug, youtubeId, isArchive}: PlaybackSource) {
  const audio = `${MIRVAK_API_URL}/api/v1/library/audio`
  if (youtubeId) return `${audio}/youtube/${encodeURIComponent(youtubeId)}`
  if (isArchive) return `${audio}/archive/${encodeURIComponent(documentSlug)}`
  if (url?.endsWith('.mp4')) return `${audio}/${encodeURIComponent(documentSlug)}`
  return url
}
