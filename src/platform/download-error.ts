/** The service answered with this status; without one it gave no answer. */
export class DownloadError extends Error {
  constructor(readonly status?: number) {
    super(`Not downloaded (${status})`)
  }
}
