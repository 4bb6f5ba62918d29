import type {ReactNode} from 'react'
import {hasArabicChars} from '@/locale/direction'

/**
 * Which script a text's own words are in. Children that aren't words yet (a translated message, another
 * text) leave it open: then the app's language tells.
 */
export function scriptOf(children: ReactNode): 'arabic' | 'other' | undefined {
  if (typeof children === 'string') return hasArabicChars(children) ? 'arabic' : 'other'
  if (typeof children === 'number') return 'other'
  if (!Array.isArray(children)) return undefined
  const parts = children.map(scriptOf)
  if (parts.includes('arabic')) return 'arabic'
  return parts.includes(undefined) ? undefined : 'other'
}

export const onlyWords = (children: ReactNode): boolean =>
  Array.isArray(children) ? children.every(onlyWords) : typeof children !== 'object' || !children

const EMOJI =
  /((?:[\u{1F000}-\u{1FBFF}\u{2600}-\u{27BF}\u{2B00}-\u{2BFF}\u{2300}-\u{23FF}](?:\uFE0F|\u200D|[\u{1F3FB}-\u{1F3FF}])*)+)/u

/** Splits a text so that every second part is a run of emoji. */
export const splitEmoji = (text: string): string[] => text.split(EMOJI)
