/** Whether this phone can turn speech into text. */
export const voiceAvailable = () => false

/** Listens until the stop function that it gives is called. */
export async function startVoice(
  _lang: string,
  _onPartial: (text: string) => void,
  _onFinal: (text: string) => void,
  onEnd: () => void,
  _continuous = false,
): Promise<() => void> {
  onEnd()
  return () => {}
}
