/**
 * Rejects at every call, as the phone does without its translator.
 */
export async function openTranslator(_text: string): Promise<void> {
  throw new Error('Translate app not installed')
}
