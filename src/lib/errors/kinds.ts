/** The failure of something that was given up on purpose. Callers ignore it by its name. */
export class AbortError extends Error {
  override name = 'AbortError'
}

type ErrorKind =
  /** No answer came, or none that can be read. */
  | 'offline'
  /** The service was reached, and could not do its part. */
  | 'trouble'
  | 'too-fast'
  /** Somebody changed their mind: a closed picker, another account, a request no longer wanted. */
  | 'given-up'
  | 'signed-out'
  | 'refused'

/** Names and codes that tell more than the status beside them, or stand alone. */
const KINDS: {[nameOrCode: string]: ErrorKind | undefined} = {
  AbortError: 'given-up',
  CancelledError: 'given-up',
  ACCOUNT_SWITCH_ABORT: 'given-up',
  PICKER_CANCEL: 'given-up',
  TimeoutError: 'offline',
  NETWORK_ERROR: 'offline',
  NetworkError: 'offline',
  AuthMissing: 'signed-out',
  ExpiredToken: 'signed-out',
  INVALID_TOKEN: 'signed-out',
  TOKEN_EXPIRED: 'signed-out',
  // With the status 401, and about the password or the account itself.
  AuthenticationRequired: 'refused',
  AccountTakedown: 'refused',
  RateLimitExceeded: 'too-fast',
  NotEnoughResources: 'trouble',
}

function kindOfStatus(status: number): ErrorKind | undefined {
  // Where no answer was read, there is no HTTP status, either.
  // Nor has the server heard anything where it got tired of waiting.
  if (status < 100 || status === 408) return 'offline'
  if (status === 429) return 'too-fast'
  if (status === 401) return 'signed-out'
  if (status >= 500) return 'trouble'
  return status >= 400 ? 'refused' : undefined
}

/** The words of errors that carry neither a status nor a code: of the phone, and passed on as text. */
const WORDS: [RegExp, ErrorKind][] = [
  [/AbortError|aborted|CancelledError|PICKER_CANCEL|(?:user|has been) cancell?ed/i, 'given-up'],
  [
    /Abort|Network request failed|Failed to fetch|fetch failed|Load failed|Upstream service unreachable/,
    'offline',
  ],
  [/Upstream Failure|NotEnoughResources|pipethrough network error|\bHTTP 5\d\d$/, 'trouble'],
  [/Rate Limit Exceeded|\bHTTP 429$/, 'too-fast'],
  [/\bHTTP 401$/, 'signed-out'],
  [/\bHTTP 4\d\d$/, 'refused'],
]

/** What kind of failure it is, as far as that can be told. Accepts errors and their texts alike. */
export function kindOf(error: unknown): ErrorKind | undefined {
  const {name, code, error: named, status} = (error ?? {}) as Record<string, unknown>
  for (const key of [name, code, named]) {
    if (typeof key === 'string' && Object.hasOwn(KINDS, key)) return KINDS[key]
  }
  if (typeof status === 'number') return kindOfStatus(status)
  const text = String(error)
  return WORDS.find(([words]) => words.test(text))?.[1]
}

/** The service was not reached, or nobody waited for its answer. */
export const isNetworkError = (error: unknown) => kindOf(error) === 'offline'

/** Callers neither report such a failure nor tell anybody. */
export const isCancelledError = (error: unknown) => kindOf(error) === 'given-up'

const says = (error: unknown, ...words: string[]) =>
  words.some(part => String(error).includes(part))

/** An app password was used where only the main one will do. Services tell this by words alone. */
export const isTokenError = (error: unknown) => says(error, 'Bad token scope', 'Bad token method')

/** The app password in use has no right to this call. */
export const isErrorMaybeAppPasswordPermissions = (error: unknown) =>
  isTokenError(error) || says(error, 'Do not have authorization to set preferences')
