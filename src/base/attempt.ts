/**
 * A `try` for what stands in a view: the compiler keeps nothing of a view that has a condition or a `throw` in a
 * `try` of its own, or a `finally`.
 */
export async function attempt(
  act: () => Promise<unknown>,
  failed: (error: unknown) => void,
  after?: () => void,
) {
  try {
    await act()
  } catch (error) {
    failed(error)
  } finally {
    after?.()
  }
}
