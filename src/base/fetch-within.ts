/** How long a service may say nothing, where a caller doesn't know better. */
const PATIENCE = 15_000

interface Options extends RequestInit {
  /** In milliseconds, from the last sign that `read` gave. `Infinity` for what only whoever waits can stop. */
  within?: number
}

/**
 * Fetches and reads an answer. It always ends: with what `read` gives, with a "TimeoutError" when the
 * service says nothing, or stops half-way, or with an "AbortError" as soon as `signal` asks. What reads a stream tells by
 * `onSign` of each piece: then the time begins anew.
 */
export async function fetchWithin<T>(
  url: string,
  read: (reply: Response, onSign: () => void) => T | Promise<T>,
  {within = PATIENCE, signal, ...init}: Options = {},
): Promise<T> {
  const control = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  let giveUp = () => {}
  let onSign = () => {}
  let isOver = false
  // Not every phone's `fetch` heeds its signal at each step.
  const ended = new Promise<never>((_, reject) => {
    const end = (name: string, message: string) => {
      reject(Object.assign(new Error(message), {name}))
      control.abort()
    }
    giveUp = () => end('AbortError', 'The request was given up')
    onSign = () => {
      clearTimeout(timer)
      if (isOver || within === Infinity) return
      timer = setTimeout(() => end('TimeoutError', 'No answer in time'), within)
    }
    onSign()
  })
  if (signal?.aborted) giveUp()
  signal?.addEventListener('abort', giveUp)
  try {
    const reply = fetch(url, {...init, signal: control.signal})
    return await Promise.race([ended, reply.then(answer => read(answer, onSign))])
  } finally {
    isOver = true
    clearTimeout(timer)
    signal?.removeEventListener('abort', giveUp)
  }
}

/** Before a file is on its way. */
const START = 60_000
/** Bytes in a millisecond. What goes slower stands still: here nobody can see it move. */
const SLOWEST = 2

/** The limit for what is sent: a file has time by its size. */
export function limitFor(body: BodyInit | null | undefined): number {
  if (!body || typeof body === 'string') return PATIENCE
  const size = body instanceof Blob ? body.size : 'byteLength' in body ? body.byteLength : Infinity
  return START + size / SLOWEST
}

/** An answer with all of its body here already, for whoever reads it later. */
export async function wholeReply(reply: Response): Promise<Response> {
  const {status, statusText, headers} = reply
  return new Response((await reply.text()) || null, {status, statusText, headers})
}

/** A server in front of the service may say these itself, as all from 500 on. */
const SAID_BY_ANY = [401, 408, 410, 413, 429]

/**
 * Whether a refusal counts only in the service's own form. A page, a text or nothing under such a status comes from
 * whatever stands between the phone and the service, and is no answer.
 */
export const needsOwnForm = (status: number) =>
  status >= 400 && status < 500 && !SAID_BY_ANY.includes(status)

/** The cause of a failure where something else refused in the service's place: the network is there. */
export class StrangeRefusal extends Error {
  override name = 'StrangeRefusal'
}

export const isStrangeRefusal = (error: unknown) =>
  error instanceof Error && error.cause instanceof StrangeRefusal

/** Whether an answer is a web page. Where a file was sent, such a one comes from the network in between. */
export const isWebPage = (text: string) => /^\s*<(?:!doctype\s+html|html)\b/i.test(text)
