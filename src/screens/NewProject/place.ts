import {deviceCountry, type Town} from '@/lib/places/town'
import type {DraftPlace} from '@/lib/projects/draft/draft'

export type Place = DraftPlace | null

/** Town and street can come in one go, so each change is made to what stands by then. */
export type PlaceChange = (place: Place) => Place

const nowhere = (country = deviceCountry() ?? null) => ({city: '', country, sure: false})

/** A street that was typed stays where the town is emptied: whoever corrects it does that first. */
export const inTown =
  (town?: Town): PlaceChange =>
  place => {
    const {address = '', offered} = place ?? {}
    if (town) return {...town, country: town.country ?? null, address, offered}
    return address.trim() && !offered ? {...nowhere(place?.country), address} : null
  }

export const offeredStreet =
  (address: string): PlaceChange =>
  place =>
    place && !place.address.trim() ? {...place, address, offered: true} : place

export const typedStreet =
  (address: string): PlaceChange =>
  place => ({...(place ?? nowhere()), address, offered: false})
