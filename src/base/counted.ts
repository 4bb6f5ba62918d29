/** A count, or `otherwise` where counting fails: a page that shows it is there all the same. */
export function counted<T>(count: () => T, otherwise: T): T {
  try {
    return count()
  } catch (error) {
    console.warn('Not countable', error)
    return otherwise
  }
}
