/** The failure of something that was given up on purpose. Callers ignore it by its name. */
export class AbortError extends Error {
  override name = 'AbortError'
}

const has = (error: unknown, markers: string[]) => {
  const text = String(error)
  return markers.some(marker => text.includes(marker))
}

/** The service was not reached, or nobody waited for its answer. */
export const isNetworkError = (error: unknown) =>
  has(error, [
    'Abort',
    'Network request failed',
    'Failed to fetch',
    'fetch failed',
    'Load failed',
    'Upstream service unreachable',
  ])

/** The network's service was reached, and could not do its part. */
export const isUpstreamError = (error: unknown) =>
  has(error, ['Upstream Failure', 'NotEnoughResources', 'pipethrough network error'])

/** An app password was used where only the main one will do. */
export const isTokenError = (error: unknown) => has(error, ['Bad token scope', 'Bad token method'])

/** The app password in use has no right to this call, as far as its words tell. */
export const isErrorMaybeAppPasswordPermissions = (error: unknown) =>
  isTokenError(error) || has(error, ['Do not have authorization to set preferences'])

/** Somebody changed their mind: a closed picker or cropper, a request that is no longer wanted. */
export const isCancelledError = (error: unknown) =>
  /AbortError|aborted|CancelledError|PICKER_CANCEL|(?:user|has been) cancell?ed/i.test(
    String(error),
  )
