import type {ActionPlace} from '@/lib/actions/action'
import {labelAt} from './here'

export interface DeliveryAddress {
  text: string
  lat: number
  lng: number
  /** Whoever comes there calls it. */
  phone?: string
}

/** Where a courier goes for a place of a sentence; null for one that is nowhere on the map. */
export async function addressOf(
  {id, name, kind, lat, lng}: ActionPlace,
  hereText: string,
): Promise<DeliveryAddress | null> {
  if (typeof lat !== 'number' || typeof lng !== 'number') return null
  const text = id === 'here' ? await labelAt({lat, lng}, hereText) : name || kind || hereText
  return {text, lat, lng}
}
