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
import {useFonts} from 'expo-font'

const FACES = {
  'Inter-Regular': Inter_400Regular,
  'Inter-Italic': Inter_400Regular_Italic,
  'Inter-Medium': Inter_500Medium,
  'Inter-MediumItalic': Inter_500Medium_Italic,
  'Inter-SemiBold': Inter_600SemiBold,
  'Inter-SemiBoldItalic': Inter_600SemiBold_Italic,
  'Inter-Bold': Inter_700Bold,
  'Inter-BoldItalic': Inter_700Bold_Italic,
  // Arabic, with Latin letters that go with Inter's.
  'Vazirmatn-Regular': Vazirmatn_400Regular,
  'Vazirmatn-Medium': Vazirmatn_500Medium,
  'Vazirmatn-SemiBold': Vazirmatn_600SemiBold,
  'Vazirmatn-Bold': Vazirmatn_700Bold,
}

/** Loads the app's faces. For the start-up alone: no view waits for fonts of its own. */
export const DO_NOT_USE = () => useFonts(FACES)
