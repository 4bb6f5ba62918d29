import {cleanError} from '@/lib/errors/texts'

/** Only errors that mean something to the reader have words of their own. */
export function explain(error: unknown): string | undefined {
  const words = cleanError(error)
  return String(error).includes(words) ? undefined : words
}
