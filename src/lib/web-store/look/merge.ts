import {isRecord} from '@/base/values'
import type {Wire} from '@/lib/api/mirvak/wire'
import type {Palette} from './vars'

const TOP = ['backgroundColor', 'textColor', 'accentColor'] as const
const GROUPS = ['colors', 'typography', 'layout'] as const

/** A look laid over a theme's settings. A colour of the top level that the look lacks goes with it. */
export function mergeLook(globalSettings: unknown, palette: Palette): Wire {
  const merged: Wire = isRecord(globalSettings) ? {...globalSettings} : {}
  for (const name of TOP) {
    if (palette[name] === undefined) delete merged[name]
    else merged[name] = palette[name]
  }
  for (const name of GROUPS) {
    merged[name] = {...groupOf(merged, name), ...palette[name]}
  }
  return merged
}

/** A group of the settings, empty when it isn't there. */
export const groupOf = (settings: Wire, name: string): Wire =>
  isRecord(settings[name]) ? settings[name] : {}
