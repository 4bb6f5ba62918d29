/** Resolves when the app has nothing else to do, or has been busy for so long. */
export const idle = (latestMs = 3000) =>
  new Promise<unknown>(done =>
    'requestIdleCallback' in globalThis
      ? requestIdleCallback(done, {timeout: latestMs})
      : setTimeout(done, latestMs),
  )
