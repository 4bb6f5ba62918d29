import type {HostInstance, TextInputInstance} from 'react-native'

/** Selects all of a field's text, so that the next key replaces it. */
export function selectText(field: HostInstance | null | undefined, text: string) {
  ;(field as TextInputInstance | null | undefined)?.setSelection(0, text.length)
}

/** Sets the caret, or selects what stands between two places. */
export function placeCaret(field: HostInstance | null | undefined, start: number, end = start) {
  ;(field as TextInputInstance | null | undefined)?.setSelection(start, end)
}
