import {BAR_GAP, SPINE} from '@/components/spine/geometry'

/** How far an island stands from the screen's sides. What is to line up with it keeps the same. */
export const ISLAND_SIDE = 8
/** Between an island that can fill the screen and the keyboard. */
export const ISLAND_ON_KB_GAP = 8
/** What a resting island leaves free under the status bar. */
export const SKY = 12
/** What a whole island that looks like a sheet leaves free under the status bar. */
export const SHEET_GAP = 8
export const ISLAND_RADIUS = 26
/** The upper corners of a resting island on a screen whose own corners are round. */
export const SHEET_TOP_CORNER = 34
/** So much further than its own height a sliding island starts below the screen, for its shadow. */
export const SLIDE_CLEAR = 24
/** Dragged up or scrolled further than this, an island takes its next height. */
export const GROW_AT = 24
/** What is left of a pull beyond the end. */
export const OVERPULL = 0.22

/** Where an input field rests above the spine's bar. */
export const restFieldBottom = (bottomInset: number) => bottomInset + BAR_GAP + SPINE.PILL_H + 8

/** A floating input field: its height, and how far what lines up with its words stands inside it. */
export const FIELD_H = 50
export const FIELD_INSET = 16
