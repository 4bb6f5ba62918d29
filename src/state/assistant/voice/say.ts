import {registerAccountReset} from '@/base/account-scope'
import {plainOf} from '@/lib/assistant/markdown/spans'
import {speak, stopSpeaking} from './voice'

/** Speaks a line of the assistant's. Ends when it was spoken or cut off, and never fails. */
export async function say(text: string): Promise<void> {
  await speak(plainOf(text)).catch(() => {})
}

/** Silences the assistant at once. */
export const hush = () => stopSpeaking()

registerAccountReset('assistant voice', hush)
