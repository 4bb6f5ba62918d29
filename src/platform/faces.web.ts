import {Inter_400Regular} from '@expo-google-fonts/inter/400Regular'
import {Inter_400Regular_Italic} from '@expo-google-fonts/inter/400Regular_Italic'
import {Inter_500Medium} from '@expo-google-fonts/inter/500Medium'
import {Inter_500Medium_Italic} from '@expo-google-fonts/inter/500Medium_Italic'
import {Inter_600SemiBold} from '@expo-google-fonts/inter/600SemiBold'
import {Inter_600SemiBold_Italic} from '@expo-google-fonts/inter/600SemiBold_Italic'
import {Inter_700Bold} from '@expo-google-fonts/inter/700Bold'
import {Inter_700Bold_Italic} from '@expo-google-fonts/inter/700Bold_Italic'
import {Vazirmatn_400Regular} from '@expo-google-fonts/vazirmatn/400Regular'
import {Vazirmatn_500Medium} from '@expo-google-fonts/vazirmatn/500Medium'
import {Vazirmatn_600SemiBold} from '@expo-google-fonts/vazirmatn/600SemiBold'
import {Vazirmatn_700Bold} from '@expo-google-fonts/vazirmatn/700Bold'
import {loadAsync, useFonts} from 'expo-font'
import {useEffect, useState} from 'react'
import {afterFrame} from '@/base/after-frame'

const LATIN = {
  'Inter-Regular': Inter_400Regular,
  'Inter-Medium': Inter_500Medium,
  'Inter-SemiBold': Inter_600SemiBold,
  'Inter-Bold': Inter_700Bold,
}
/** With Latin letters that go with Inter's. */
const ARABIC = {
  'Vazirmatn-Regular': Vazirmatn_400Regular,
  'Vazirmatn-Medium': Vazirmatn_500Medium,
  'Vazirmatn-SemiBold': Vazirmatn_600SemiBold,
  'Vazirmatn-Bold': Vazirmatn_700Bold,
}
const ITALIC = {
  'Inter-Italic': Inter_400Regular_Italic,
  'Inter-MediumItalic': Inter_500Medium_Italic,
  'Inter-SemiBoldItalic': Inter_600SemiBold_Italic,
  'Inter-BoldItalic': Inter_700Bold_Italic,
}

const facesOf = (isArabic: boolean) => (isArabic ? ARABIC : LATIN)

/** Lets them come while the first screen is still put together. `useFaces` tells when they are there. */
export const loadFaces = (isArabic: boolean) => void loadAsync(facesOf(isArabic)).catch(() => {})

/**
 * A page has no faces of its own. The first screen waits for those of its own script; the others are
 * there by the time somebody's words need them.
 */
export function useFaces(isArabic: boolean): [boolean, Error | null] {
  const [first] = useState(() => facesOf(isArabic))
  const answer = useFonts(first)
  const [hasFirst, error] = answer
  const isOver = hasFirst || error !== null
  useEffect(() => {
    if (!isOver) return
    return afterFrame(() => {
      loadAsync({...LATIN, ...ARABIC, ...ITALIC}).catch(() => {})
    })
  }, [isOver])
  return answer
}
