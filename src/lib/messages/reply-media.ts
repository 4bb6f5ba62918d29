import {MIRVAK_API_URL} from '@/env'

/** Where the picture of an answered message lies. */
export function resolveReplyMediaUrl(url: string | null | undefined): string {
  if (!url) return ''
  return url.startsWith('/') ? MIRVAK_API_URL + url : url
}
