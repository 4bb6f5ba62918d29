import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {plateText} from '@/lib/strings/plate'
import type {Vehicle} from './application'

type Translate = (message: MessageDescriptor) => string

export const VEHICLE_NAMES: Record<Vehicle, MessageDescriptor> = {
  car: msg`Car`,
  taxi: msg`Taxi`,
  motorbike: msg`Motorbike`,
  bicycle: msg`Bicycle`,
}

const KNOWN = new Map<string, MessageDescriptor>([
  ...Object.entries(VEHICLE_NAMES),
  ['white', msg`White`],
  ['black', msg`Black`],
  ['grey', msg`Grey`],
  ['silver', msg`Silver`],
  ['red', msg`Red`],
  ['blue', msg`Blue`],
  ['green', msg`Green`],
  ['yellow', msg`Yellow`],
])

/** A kind of vehicle or its colour in the reader's language; a make as the driver wrote it. */
export function vehicleWord(t: Translate, written: string): string {
  const known = KNOWN.get(written.toLowerCase())
  return known ? t(known) : written
}

/** The pieces of a courier's line: vehicle, colour, plate. */
export const vehicleLine = (t: Translate, line: string): string[] =>
  line.split(' · ').map(part => (/\d/.test(part) ? plateText(part) : vehicleWord(t, part)))
