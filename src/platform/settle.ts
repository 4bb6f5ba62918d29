/** The promise's value, or `fallback` when it fails or takes longer than `limit` milliseconds. */
export function settleWithin<T, F>(limit: number, promise: Promise<T>, fallback: F) {
  return new Promise<T | F>(resolve => {
    const timer = setTimeout(() => resolve(fallback), limit)
    promise
      .catch(() => fallback)
      .then(value => {
        clearTimeout(timer)
        resolve(value)
      })
  })
}
