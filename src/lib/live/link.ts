import {WEB_HOST} from '@/lib/links/hosts'

/** Where others find a live. The app opens it at once when it knows the room. */
export function liveLink(streamId: string, roomId?: string, broadcasterDid?: string): string {
  const known = Object.entries({roomId, broadcasterDid}).flatMap(([name, value]) =>
    value ? [`${name}=${encodeURIComponent(value)}`] : [],
  )
  const query = known.length ? `?${known.join('&')}` : ''
  return `https://${WEB_HOST}/live/${encodeURIComponent(streamId)}${query}`
}
