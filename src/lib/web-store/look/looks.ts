/*
 * Holds the ready-made looks of a store, puts one on a theme's settings and tells which one a
 * theme wears. No key of the look is written by `wearLook`: `lookInUse` recognises it by comparing
 * colours. A look's colours are therefore its identity as well as its style.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Wire} from '@/lib/api/mirvak/wire'
import {type FontPair, fontPair} from './fonts'
import {mergeLook} from './merge'
import {chosenOfLook, lookOf, withBothSpellings} from './spellings'
import type {Palette} from './vars'

/** A look that a store can put on with one tap. */
export interface StoreLook {
  key: string
  label: MessageDescriptor
  palette: Palette
}

/**
 * Labelled tuples keep the table below short, but all members are strings, so a swapped pair still
 * compiles.
 */
type Colors = [background: string, text: string, accent: string]
type Others = [surface: string, secondary: string, textMuted: string]

/**
 * Fills all three top colours, so wearing one of these looks replaces them and `mergeLook` has
 * none to delete.
 */
function look(
  key: string,
  label: MessageDescriptor,
  [backgroundColor, textColor, accentColor]: Colors,
  [surface, secondary, textMuted]: Others,
  [fonts, borderRadius]: [FontPair['key'], number],
): StoreLook {
  const {bodyFont, headingFont} = fontPair(fonts)
  const palette = {
    backgroundColor,
    textColor,
    accentColor,
    colors: {surface, secondary, textMuted},
    typography: {bodyFont, headingFont},
    layout: {borderRadius},
  }
  return {key, label, palette}
}

/**
 * No two looks may share background, text and accent: `lookInUse` would report the earlier one for
 * both.
 */
export const STORE_LOOKS: readonly StoreLook[] = [
  look(
    'chalk',
    msg({message: 'Chalk', context: 'Look of a web store'}),
    ['#FFFFFF', '#111111', '#111111'],
    ['#F3F3F1', '#8A5A2B', '#62625E'],
    ['clean', 0],
  ),
  look(
    'clay',
    msg({message: 'Clay', context: 'Look of a web store'}),
    ['#FBF6EE', '#2A1F16', '#A84A24'],
    ['#F2E8D9', '#5F6D34', '#6B5C4D'],
    ['editorial', 12],
  ),
  look(
    'sea',
    msg({message: 'Sea', context: 'Look of a web store'}),
    ['#F3F8FC', '#0B2239', '#013D75'],
    ['#E1EDF6', '#B4552D', '#496078'],
    ['soft', 18],
  ),
  look(
    'rose',
    msg({message: 'Rose', context: 'Look of a web store'}),
    ['#FFF5F6', '#2C1119', '#BE1E47'],
    ['#FCE4E8', '#7A4B8C', '#7A5560'],
    ['soft', 24],
  ),
  look(
    'olive',
    msg({message: 'Olive', context: 'Look of a web store'}),
    ['#F7F8F0', '#1D2617', '#3F6A29'],
    ['#E8EDD9', '#A4501F', '#57634B'],
    ['classic', 6],
  ),
  look(
    'night',
    msg({message: 'Night', context: 'Look of a web store'}),
    ['#101318', '#F2F4F7', '#D9B26A'],
    ['#1C2129', '#8FB8DE', '#A5AEBA'],
    ['classic', 0],
  ),
]

/** A theme's settings once it wears a look. */
export const wearLook = (settings: Wire, {palette}: StoreLook): Wire =>
  withBothSpellings(mergeLook(settings, palette), chosenOfLook(palette))

const COLORS = ['backgroundColor', 'textColor', 'accentColor'] as const
/**
 * Case doesn't matter, so "#FBF6EE" equals "#fbf6ee"; null, undefined and '' count as the same.
 */
const same = (one: unknown, other: unknown) =>
  String(one ?? '').toLowerCase() === String(other ?? '').toLowerCase()

/** The look that a theme wears; none once one of its colours was changed. */
export function lookInUse(settings: unknown): StoreLook | undefined {
  const worn = lookOf(settings)
  // Only these three colours decide: another font, radius or surface leaves the look in use.
  // Settings without colours match none, since each look sets all three.
  return STORE_LOOKS.find(({palette}) => COLORS.every(name => same(palette[name], worn[name])))
}
