/** Fetches and reads an answer, and gives up after so many milliseconds. */
export async function fetchWithin<T>(
  milliseconds: number,
  url: string,
  init: RequestInit,
  read: (reply: Response) => Promise<T>,
): Promise<T> {
  const control = new AbortController()
  const timer = setTimeout(() => control.abort(), milliseconds)
  try {
    return await read(await fetch(url, {...init, signal: control.signal}))
  } finally {
    clearTimeout(timer)
  }
}
