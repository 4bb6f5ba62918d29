import type {ViewStyle} from 'react-native'
import {useIsDark} from '@/components/theme'

/** What stands under a post that offers something. */
export const BAR: ViewStyle = {
  alignItems: 'center',
  justifyContent: 'space-between',
  marginTop: 8,
  borderWidth: 1,
  borderRadius: 10,
  borderColor: 'rgba(126, 192, 254, 0.5)',
  backgroundColor: 'rgba(126, 192, 254, 0.14)',
}

export const PRESSED = {opacity: 0.75}

/** The dark grounds would swallow the blue that reads well on the light one. */
export const useBarInk = () => (useIsDark() ? '#7EC0FE' : '#0263BC')
