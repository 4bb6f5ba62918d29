import type {HostInstance, TextInputInstance} from 'react-native'

/** Selects all of a field's text, so that the next key replaces it. */
export function selectText(field: HostInstance | null | undefined, text: string) {
  ;(field as TextInputInstance | null | undefined)?.setSelection(0, text.length)
}

export function placeCaret(field: HostInstance | null | undefined, at: number) {
  ;(field as TextInputInstance | null | undefined)?.setSelection(at, at)
}
