type Listener = (error: Error, fatal: boolean) => void

interface ErrorUtils {
  getGlobalHandler(): (error: Error, fatal?: boolean) => void
  setGlobalHandler(handler: (error: Error, fatal?: boolean) => void): void
}

/** Hears of errors that nothing caught, and lets the phone go on with them as it would. */
export function catchUncaught(listener: Listener) {
  const {ErrorUtils: errors} = globalThis as unknown as {ErrorUtils: ErrorUtils}
  const before = errors.getGlobalHandler()
  errors.setGlobalHandler((error, fatal) => {
    try {
      listener(error instanceof Error ? error : new Error(String(error)), !!fatal)
    } finally {
      before(error, fatal)
    }
  })
}
