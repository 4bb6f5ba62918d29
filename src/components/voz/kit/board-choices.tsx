/*
 * Offers the two choices that shape a board, its size and its pieces, as thin wrappers around
 * Segments. They supply the options and their translated names, while the chosen value and its
 * changes pass straight through to the caller.
 */
import {useLingui} from '@lingui/react/macro'
import {SIG_BOARD_SIZES} from '@/lib/voz/engine/protocol'
import type {SigPieces} from '@/lib/voz/seats/table'
import {PIECE_WORDS} from '@/lib/voz/words/pieces'
import {Segments} from './Segments'

interface ChoiceProps<T> {
  chosen: T
  onChoose: (choice: T) => void
}

/** How large the board is. */
export function HolesChoice({chosen, onChoose}: ChoiceProps<number>) {
  const {t, i18n} = useLingui()
  return (
    <Segments
      testID="sigHoles"
      label={t`Holes in a row`}
      choices={SIG_BOARD_SIZES.map(key => ({key, name: i18n.number(key)}))}
      chosen={chosen}
      onChoose={onChoose}
    />
  )
}

/**
 * The order of the words table is the order on screen, and a kind added there shows up here as
 * well. Object.keys gives plain strings, so the cast relies on that table having no other keys.
 */
const KINDS = Object.keys(PIECE_WORDS) as SigPieces[]

/** What the first side plays with. */
export function PiecesChoice({chosen, onChoose}: ChoiceProps<SigPieces>) {
  const {t, i18n} = useLingui()
  return (
    <Segments
      testID="sigPieces"
      label={t({message: 'Pieces', context: 'Of a board game'})}
      choices={KINDS.map(key => ({key, name: i18n._(PIECE_WORDS[key])}))}
      chosen={chosen}
      onChoose={onChoose}
    />
  )
}
