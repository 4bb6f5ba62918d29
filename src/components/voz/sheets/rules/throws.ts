import {msg, plural} from '@lingui/core/macro'
import {isolated} from '@/lib/strings/text'
import type {Translate} from '@/lib/voz/words/call'
import {LATIN} from '@/lib/voz/words/say'

const FROM_THE_LEFT = '\u200E'
const GAP = '  '

/**
 * A throw's name and what it means, in one line. An Arabic name stays whole inside a line that is read
 * from the left, and its exclamation mark stays behind it. `plain`: the line is read from the right.
 */
export function throwName(name: string, meaning: string, plain: boolean): string {
  if (plain) return name + GAP + meaning
  const isCry = name.endsWith('!')
  const word = isolated(isCry ? name.slice(0, -1) : name)
  return `${FROM_THE_LEFT}${word}${isCry ? '!' : ''}${GAP}${meaning}`
}

const allBare = (count: number) =>
  msg`${plural(count, {
    one: 'All sticks bare: frees # piece, and you throw again.',
    other: 'All sticks bare: frees # pieces, and you throw again.',
  })}`
const allCarved = (count: number) =>
  msg`${plural(count, {
    one: 'All sticks carved: frees # piece, and you throw again.',
    other: 'All sticks carved: frees # pieces, and you throw again.',
  })}`

/** All sticks bare, by the older rules. */
export const cowLine = (translate: Translate, freed: number) => translate(allBare(freed))

/** All sticks carved, by the older rules. `waits`: the pieces come out once the throws are over. */
export const carvedLine = (translate: Translate, freed: number, waits: boolean) =>
  translate(
    waits
      ? msg`${plural(freed, {
          one: 'All sticks carved: throw again. At the end of your throws # piece is free, unless a donkey comes.',
          other:
            'All sticks carved: throw again. At the end of your throws # pieces are free, unless a donkey comes.',
        })}`
      : allCarved(freed),
  )

/** All sticks bare. With all pieces in play it frees none. */
export const bakrLine = (translate: Translate, freed: number) =>
  freed > 0
    ? `${translate(allBare(freed))} ${translate(msg`A four right after it cancels that, instead of giving steps.`)}`
    : translate(msg`All sticks bare: you throw again. A four right after it doesn’t count.`)

/** All sticks carved. */
export const farwaLine = (translate: Translate, freed: number) =>
  freed > 0
    ? `${translate(allCarved(freed))} ${translate(msg`A three right after it cancels that, instead of giving steps.`)}`
    : translate(msg`All sticks carved: you throw again. A three right after it doesn’t count.`)

export const sigLineV2 = (translate: Translate, frees = true) =>
  translate(
    frees
      ? msg`One stick unlike the others: frees a piece, and you throw again.`
      : msg`One stick unlike the others: you throw again.`,
  )

export const fourLineV2 = (translate: Translate) => translate(msg`Four steps, and you throw again.`)

export const numbersLine = (translate: Translate) =>
  translate(msg`As many steps as there are bare sticks. Your throws are over: now you move.`)

/** The donkey, where it eats nothing but numbers. */
export const hmarLine = (translate: Translate) =>
  translate(
    msg`As your first throw, two steps. Later it eats all numbers of this turn, and the turn is over.`,
  )

/** The donkey, where freed pieces wait for the end of the throws. */
export function hmarLineV2(translate: Translate) {
  const {bgar, farwa} = LATIN
  return translate(
    msg`As your first throw, two steps. Later it eats the numbers and sigs of this turn, and the turn is over. What a ${bgar} or a ${farwa} freed stays free.`,
  )
}
