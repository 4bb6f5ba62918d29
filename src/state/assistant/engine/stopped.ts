/** An answer that nobody waits for any more. */
export class StoppedError extends Error {
  override name = 'StoppedError'
}
