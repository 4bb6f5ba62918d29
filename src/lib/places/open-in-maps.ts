import {inAddress} from '@/lib/strings/text'
import {openOutside} from '@/platform/links'
import type {Point} from './geocode'

/** Shows a place in the phone's maps: its point where it has one, else what its words lead to. */
export function openInMaps({label = '', lat, lng}: Partial<Point> & {label?: string}) {
  const isPoint = Number.isFinite(lat) && Number.isFinite(lng)
  const query = isPoint ? `${lat},${lng}` : inAddress(label.trim())
  if (!query) return
  openOutside(`https://www.google.com/maps/search/?api=1&query=${query}`).catch(() => {})
}
