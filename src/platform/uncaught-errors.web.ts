/**
 * Passes the page's uncaught errors and unhandled rejections to the listener, none of them as
 * fatal.
 */
export function catchUncaught(listener: (error: Error, fatal: boolean) => void) {
  const hear = (error: unknown) =>
    listener(error instanceof Error ? error : new Error(String(error)), false)
  globalThis.addEventListener?.('error', event => hear(event.error))
  globalThis.addEventListener?.('unhandledrejection', event => hear(event.reason))
}
