import {t} from '@lingui/core/macro'
import {useState} from 'react'

const NAMES = (
  'AliceBlue Aqua Aquamarine Azure BabyBlue Blue BlueViolet CadetBlue CornflowerBlue Cyan DarkBlue ' +
  'DarkCyan DarkSlateBlue DeepSkyBlue DodgerBlue ElectricBlue LightBlue LightCyan LightSkyBlue ' +
  'LightSteelBlue MediumAquaMarine MediumBlue MediumSlateBlue MidnightBlue Navy PowderBlue RoyalBlue ' +
  'SkyBlue SlateBlue SteelBlue Teal Turquoise'
).split(' ')

/** A name to begin with, the same for as long as the form is there. */
export function useRandomName() {
  const [name] = useState(() => NAMES[Math.floor(Math.random() * NAMES.length)])
  return name
}

/** A failure whose message is written for the person who caused it. */
export class DisplayableError extends Error {
  override name = 'DisplayableError'
}

/** The name as it is kept; fails when it can't be the name of a new password. */
export function nameOf(typed: string, taken: readonly string[]): string {
  const name = typed.trim()
  if (!name) throw new DisplayableError(t`Give it a name, so that you recognise it later.`)
  if (taken.includes(name)) {
    throw new DisplayableError(t`You have an app password with this name already.`)
  }
  return name
}
