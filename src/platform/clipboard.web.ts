/*
 * Keeps the text in `preview`, then tries the browser's clipboard, ignoring its refusal.
 */
import {preview} from './preview'

export async function copyText(text: string): Promise<void> {
  preview.clipboard = text
  await globalThis.navigator?.clipboard?.writeText(text).catch(() => {})
}
