import {inAddress} from '@/lib/strings/text'
import {openOutside} from '@/platform/links'

/** What the phone's maps can show: a point, or words. */
export interface Spot {
  label?: string
  lat?: number | null
  lng?: number | null
}

/** Where somebody goes, in words for people. Where these name no more than a town, nothing leads there. */
export interface Way {
  words: string
  spot?: Spot
}

/** Shows a place in the phone's maps: its point where it has one, else what its words lead to. */
export function openInMaps({label = '', lat, lng}: Spot) {
  const isPoint = Number.isFinite(lat) && Number.isFinite(lng)
  const query = isPoint ? `${lat},${lng}` : inAddress(label.trim())
  if (!query) return
  openOutside(`https://www.google.com/maps/search/?api=1&query=${query}`).catch(() => {})
}
