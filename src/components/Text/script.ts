import type {ReactNode} from 'react'
import {startsRightToLeft} from '@/components/RichText/direction'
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

/**
 * The side that a text's first words are read from, where other paragraphs of it are read from the other
 * one. A phone aligns all by the first: only from that side does each keep to its own.
 */
export function sideOfMixed(children: ReactNode): 'left' | 'right' | undefined {
  if (typeof children !== 'string' || !children.includes('\n') || !hasArabicChars(children)) return
  const sides = children
    .split('\n')
    .filter(paragraph => /\p{L}/u.test(paragraph))
    .map(startsRightToLeft)
  if (new Set(sides).size > 1) return sides[0] ? 'right' : 'left'
}

export const onlyWords = (children: ReactNode): boolean =>
  Array.isArray(children) ? children.every(onlyWords) : typeof children !== 'object' || !children

/** More than fits into a line, however small its letters are. */
const LINE = 300
/**
 * A word of thousands of letters takes far longer to lay out than a text of that length. East of India sentences have
 * no blanks, and a line can end within them: they are no such word.
 */
const UNBROKEN =
  /[^\s\u0E00-\u0FFF\u1000-\u109F\u1780-\u17FF\u2E80-\u9FFF\uF900-\uFAFF\uFF00-\uFFEF\u{20000}-\u{3FFFF}]{500}(?=\S{500})/gu
/** More than anybody reads in one go: pages of a book come in pieces. */
const MOST = 20_000

/** What others wrote can be of any length, and laying it out would hold the page: the rest is cut before that. */
export function shortened(children: ReactNode, lines: number | undefined): ReactNode {
  if (Array.isArray(children)) return children.map(part => shortened(part, lines))
  if (typeof children !== 'string' || children.length <= LINE) return children
  const most = lines ? lines * LINE : MOST
  const kept = children.length > most ? `${children.slice(0, most)}…` : children
  return kept.replace(UNBROKEN, '$&\n')
}

export const lengthOf = (children: ReactNode): number =>
  Array.isArray(children)
    ? children.reduce<number>((sum, part) => sum + lengthOf(part), 0)
    : typeof children === 'string'
      ? children.length
      : 0

const EMOJI =
  /((?:[\u{1F000}-\u{1FBFF}\u{2600}-\u{27BF}\u{2B00}-\u{2BFF}\u{2300}-\u{23FF}](?:\uFE0F|\u200D|[\u{1F3FB}-\u{1F3FF}])*)+)/u

/** Splits a text so that every second part is a run of emoji. */
export const splitEmoji = (text: string): string[] => text.split(EMOJI)
