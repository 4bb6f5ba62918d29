import {plainText} from '@/lib/strings/plain'

const written = (text: string) => text.normalize('NFC').toLowerCase()

/**
 * How a post's words are compared with one that is searched for: without their signs, unless it has an accent.
 * Whoever types one means it: "thé" is not "the".
 */
export const spellingFor = (word: string) =>
  /[\u00c0-\u024f]/.test(word.normalize('NFC')) ? written : plainText
