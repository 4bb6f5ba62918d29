/*
 * Turns the numbers that a house table carries into words: a title from a fixed list and a word
 * for the level, both put through the caller's translate function.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Translate} from '../words/call'
import {HOUSE_TABLE_TITLES} from './measures'

const TITLES: readonly MessageDescriptor[] = [
  msg`Before the tea is ready`,
  msg`Under the acacia`,
  msg`The long afternoon`,
  msg`Whoever loses, sings`,
  msg`Between two wells`,
  msg`The wind has dropped`,
  msg`A game for the aunts`,
  msg`The third glass`,
  msg`While the camels rest`,
  msg`Sand in the shoes`,
  msg`Nobody counts aloud`,
  msg`The neighbour’s revenge`,
  msg`By the light of one lamp`,
  msg`Seven sticks and a half`,
  msg`The guests stay late`,
  msg`Quiet, the child is asleep`,
  msg`One more, then home`,
  msg`The shade moves on`,
]

export function houseTableTitle(index: number, translate: Translate): string {
  const whole = Math.floor(index) % HOUSE_TABLE_TITLES
  // A remainder keeps the sign of a negative index, so the count is added before the second one:
  // with 18 titles, -1 becomes 17.
  const place = (whole + HOUSE_TABLE_TITLES) % HOUSE_TABLE_TITLES
  return translate(TITLES[place] ?? TITLES[HOUSE_TABLE_TITLES - 1])
}

/**
 * Levels other than 0 and 1 get the last word.
 */
export const houseLevelWord = (level: number, translate: Translate): string =>
  translate(level === 0 ? msg`Easy-going` : level === 1 ? msg`Experienced` : msg`Merciless`)
