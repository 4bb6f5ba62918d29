/*
 * Selects a field's whole text or places its caret through the browser's own input element; a
 * missing field does nothing.
 */
import type {HostInstance} from 'react-native'

export function selectText(field: HostInstance | null | undefined, _text: string) {
  ;(field as unknown as HTMLInputElement | null | undefined)?.select()
}

export function placeCaret(field: HostInstance | null | undefined, start: number, end = start) {
  ;(field as unknown as HTMLInputElement | null | undefined)?.setSelectionRange(start, end)
}
