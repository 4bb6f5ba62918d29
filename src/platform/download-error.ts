/** The service answered with this status; without one it gave no answer. */
export class DownloadError extends Error {
  constructor(readonly status?: number) {
    super(`Not downloaded (${status})`)
  }
}

/** Many a network answers with its login page in a file's place. A file that is a page says so by its name. */
export function refuseStrangePage(type: string | null | undefined, path: string) {
  if (/^text\/html\b/i.test(type ?? '') && !/\.html?$/i.test(path)) throw new DownloadError()
}
