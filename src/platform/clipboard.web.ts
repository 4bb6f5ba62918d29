import {preview} from './preview'

export async function copyText(text: string): Promise<void> {
  preview.clipboard = text
  await globalThis.navigator?.clipboard?.writeText(text).catch(() => {})
}

/** A browser may refuse to show its clipboard; what was copied in the app is there in any case. */
export async function pasteText(): Promise<string> {
  const text = await globalThis.navigator?.clipboard?.readText?.().catch(() => '')
  return text || preview.clipboard
}
