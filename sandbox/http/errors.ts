/** A refusal of a protocol method: `{error, message}` with an HTTP status. */
export class XrpcError extends Error {
  constructor(
    readonly error: string,
    message: string,
    readonly status = 400,
  ) {
    super(message)
  }
}

/** A refusal of the own backend: `{success: false, error: {message, code, details}}` with an HTTP status. */
export class BackendError extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly code?: string,
    /** What is wrong with single fields. */
    readonly details?: {path: string[]; message: string}[],
  ) {
    super(message)
  }
}
