/*
 * Keeps the emotes by id and looks up their glyph or name. Both lookups take a value of any type,
 * and an id that isn't listed gives undefined, which callers have to handle.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

interface Emote {
  glyph: string
  name: MessageDescriptor
}

/** What can be shown at a table, by id. */
const EMOTES = new Map<unknown, Emote>([
  ['tea', {glyph: '🍵', name: msg`Tea`}],
  ['laugh', {glyph: '😂', name: msg`Laughing`}],
  ['wow', {glyph: '😮', name: msg`Amazed`}],
  ['angry', {glyph: '😡', name: msg`Angry`}],
  ['clap', {glyph: '👏', name: msg`Clapping`}],
  ['fire', {glyph: '🔥', name: msg`Fire`}],
  ['strong', {glyph: '💪', name: msg`Strong`}],
  ['heart', {glyph: '❤️', name: msg`Heart`}],
  ['crown', {glyph: '👑', name: msg`Crown`}],
  ['donkey', {glyph: '🫏', name: msg`Donkey`}],
])

/**
 * A Map has no inherited keys, so an id like "constructor" finds nothing.
 */
export const emoteGlyph = (id: unknown): string | undefined => EMOTES.get(id)?.glyph

export const emoteName = (id: unknown): MessageDescriptor | undefined => EMOTES.get(id)?.name
