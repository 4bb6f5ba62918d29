import type {TextStyle} from 'react-native'
import {resolveTextStyle, useAlf} from '@/components/theme'
import {faceOf} from '@/lib/library/look'
import {hasArabicChars} from '@/locale/direction'

/** The phone's own letters of books, or the app's. Arabic ones have one face. */
export function useCoverFace() {
  const {fonts} = useAlf()
  return (text: string, {fontFamily, ...style}: TextStyle): TextStyle => {
    const isArabic = hasArabicChars(text)
    const book = isArabic ? undefined : faceOf(fontFamily)
    return book ? {...style, fontFamily: book} : resolveTextStyle(style, fonts, isArabic)
  }
}
