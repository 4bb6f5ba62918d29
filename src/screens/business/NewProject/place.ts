import type {DraftPlace} from '@/lib/business/draft/draft'
import {deviceCountry, type Town} from '@/lib/places/town'

export type Place = DraftPlace | null

/** Town and street can come in one go, so each change is made to what stands by then. */
export type PlaceChange = (place: Place) => Place

const nowhere = (country = deviceCountry() ?? null) => ({city: '', country, sure: false})

/** A street that was typed outlives its town, which may only be corrected. One that came with it goes. */
export const inTown =
  (town?: Town): PlaceChange =>
  place => {
    const address = place && !place.offered ? place.address : ''
    if (town) return {...town, country: town.country ?? null, address}
    return address.trim() ? {...nowhere(place?.country), address} : null
  }

/** Whoever picks an address means its street. The one where the phone is only fills an empty field. */
export const offeredStreet =
  (address: string, isHere = false): PlaceChange =>
  place =>
    place && !(isHere && place.address.trim()) ? {...place, address, offered: true} : place

export const typedStreet =
  (address: string): PlaceChange =>
  place => ({...(place ?? nowhere()), address, offered: false})
