import type {TextStyle} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {resolveTextStyle, useAlf} from '@/components/theme'
import {SERIF} from '@/lib/library/look'
import {hasArabicChars} from '@/locale/direction'

export const CURRENT = {
  fontSize: 24,
  lineHeight: 34,
  fontWeight: '700',
  letterSpacing: -0.3,
} as const
export const OTHER = {fontSize: 20, lineHeight: 30, fontWeight: '500', letterSpacing: -0.2} as const
/** For a text that is not the one that is spoken. */
export const READING: TextStyle = {fontSize: 18, lineHeight: 28}

/** The library's own face. Arabic letters keep the app's, and run from the right in every language. */
export function useLetters() {
  const {fonts} = useAlf()
  return (text: string, style: TextStyle): TextStyle => {
    const isArabic = hasArabicChars(text)
    const own = resolveTextStyle(style, fonts, isArabic)
    const {fontWeight} = style
    return {
      ...readingOf(isArabic).typed,
      ...own,
      ...(!isArabic && {fontFamily: SERIF, fontWeight}),
      color: '#FFFFFF',
    }
  }
}
