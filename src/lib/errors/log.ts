/** What the log is told of something that was thrown. */
export const messageOf = (error: unknown) =>
  error instanceof Error ? error.message : String(error)
