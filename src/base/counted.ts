/** What is only counted can be missing: a page that shows the count is there all the same. */
export function counted<T>(count: () => T, otherwise: T): T {
  try {
    return count()
  } catch (error) {
    console.warn('Not countable', error)
    return otherwise
  }
}
