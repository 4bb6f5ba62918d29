import type {ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useBreakpoints} from '@/components/theme'

/** What the area's rows, texts and columns take their side from. */
export function useDir() {
  const {rtl, row, typed, alignStart} = useReading()
  return {isRTL: rtl, row, text: typed, alignStart}
}

const WIDE: ViewStyle = {maxWidth: 900, width: '100%', alignSelf: 'center'}
const ANY: ViewStyle = {}

/** Lines don't grow with a window that is wider than a tablet. */
export const useContentWidth = () => (useBreakpoints().gtTablet ? WIDE : ANY)
