import type {HostInstance} from 'react-native'

export function selectText(field: HostInstance | null | undefined, _text: string) {
  ;(field as unknown as HTMLInputElement | null | undefined)?.select()
}

export function placeCaret(field: HostInstance | null | undefined, at: number) {
  ;(field as unknown as HTMLInputElement | null | undefined)?.setSelectionRange(at, at)
}
