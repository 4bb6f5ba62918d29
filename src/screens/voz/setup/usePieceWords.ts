import {useLingui} from '@lingui/react/macro'
import {PIECE_WORDS} from '@/lib/voz/words/pieces'

/** What the kinds of pieces are called. A side without a name is called by them. */
export function usePieceWords() {
  const {i18n} = useLingui()
  const {twigs, shells, dung} = PIECE_WORDS
  return {twigs: i18n._(twigs), shells: i18n._(shells), dung: i18n._(dung)}
}
