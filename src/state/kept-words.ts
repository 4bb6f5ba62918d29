import {createTyped} from '@/base/account-scope'
import {keepTyped} from './kept-typed'

/** By what they are about. */
const written = createTyped<{[about: string]: string | undefined}>(() => ({}))
keepTyped('words', written, {isWorthKeeping: text => !!text.trim()})

/**
 * The words of a field that stands alone, and what changes them. They wait until they are sent, whatever closes the
 * field; the empty text ends it.
 */
export function useKeptWords(about: string) {
  const words = written.useValue(all => all[about]) ?? ''
  const write = (text: string) => written.set(all => ({...all, [about]: text || undefined}))
  return [words, write] as const
}
