/** How long a file on its way may stand still: a connection can die without a word. */
const LONGEST_STILL_MS = 60_000
/** How long the service may then work on what it was sent. */
const LONGEST_ANSWER_MS = 120_000
/** No timer that runs comes so much later than it was due. */
const LATE_MS = 5000

interface Options {
  method?: string
  headers?: Record<string, string>
  /** From 0 to 1. */
  onProgress?: (share: number) => void
  signal?: AbortSignal
}

interface FormAnswer {
  status: number
  text: string
}

/**
 * Sends a form with files, and reads the answer. It may take as long as it needs while it moves, and always ends:
 * else with a "TimeoutError", or with an "AbortError" as soon as `signal` asks.
 */
export function sendForm(
  url: string,
  form: FormData,
  {method = 'POST', headers = {}, onProgress, signal}: Options = {},
): Promise<FormAnswer> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    const end = (name: string, message: string) => {
      reject(Object.assign(new Error(message), {name}))
      request.abort()
    }
    const giveUp = () => end('AbortError', 'The upload was given up')
    if (signal?.aborted) return giveUp()

    let silence: ReturnType<typeof setTimeout>
    const wait = (ms: number) => {
      clearTimeout(silence)
      const due = Date.now() + ms
      silence = setTimeout(() => {
        // The phone stood still itself, as in a pocket: what was on its way may go on.
        if (Date.now() > due + LATE_MS) wait(ms)
        else end('TimeoutError', 'Upload timed out')
      }, ms)
    }
    request.open(method, url)
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    request.upload.onprogress = ({loaded, total, lengthComputable}) => {
      const share = lengthComputable && total > 0 ? Math.min(1, loaded / total) : undefined
      wait(share === 1 ? LONGEST_ANSWER_MS : LONGEST_STILL_MS)
      if (share !== undefined) onProgress?.(share)
    }
    request.onload = () => resolve({status: request.status, text: request.responseText})
    request.onerror = () => reject(new Error('Upload failed'))
    request.ontimeout = request.onerror
    request.onloadend = () => {
      clearTimeout(silence)
      signal?.removeEventListener('abort', giveUp)
    }
    signal?.addEventListener('abort', giveUp)
    wait(LONGEST_STILL_MS)
    request.send(form)
  })
}
