type Listener = (error: Error, fatal: boolean) => void

interface ErrorUtils {
  getGlobalHandler(): (error: Error, fatal?: boolean) => void
  setGlobalHandler(handler: (error: Error, fatal?: boolean) => void): void
}

interface Engine {
  enablePromiseRejectionTracker?(options: {
    allRejections: boolean
    onUnhandled(id: number, reason: unknown): void
    onHandled(id: number): void
  }): void
}

const asError = (reason: unknown) => (reason instanceof Error ? reason : new Error(String(reason)))

/** Hears of errors that nothing caught, and lets the phone go on with them as it would. */
export function catchUncaught(listener: Listener) {
  // In development the framework follows them itself, and warns.
  if (!__DEV__) followRejections(listener)
  const {ErrorUtils: errors} = globalThis as unknown as {ErrorUtils: ErrorUtils}
  const before = errors.getGlobalHandler()
  errors.setGlobalHandler((error, fatal) => {
    try {
      listener(asError(error), !!fatal)
    } finally {
      before(error, fatal)
    }
  })
}

/** The engine keeps silent about promises that fail with nobody there to hear it, unless it is asked. */
function followRejections(listener: Listener) {
  const {HermesInternal: engine} = globalThis as {HermesInternal?: Engine}
  engine?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, reason) => listener(asError(reason), false),
    onHandled() {},
  })
}
