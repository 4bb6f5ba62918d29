import {atoms as a} from '@/components/theme'
import {hasArabicChars} from '@/locale/direction'

/** The lines of a large name stand close together, but for letters that reach far below theirs. */
export const titleLeading = (name: string) =>
  hasArabicChars(name) ? a.leading_snug : a.leading_tight
