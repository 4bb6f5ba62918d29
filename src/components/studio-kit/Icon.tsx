import {View} from 'react-native'
import type {FilledIconComponent} from '@/components/icons/filled'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'
import {type Tone, toneColor} from './tones'

export const ICON_SIZE = {
  '2xs': 8,
  xs: 12,
  sm: 16,
  md: 18,
  lg: 24,
  xl: 28,
  '2xl': 32,
  '3xl': 48,
} as const

export type KitIcon = IconComponent | FilledIconComponent

interface Props {
  icon: KitIcon
  size?: keyof typeof ICON_SIZE
  muted?: boolean
  tone?: Tone
  /** The icon points somewhere, and points the other way where people read from the right. */
  mirror?: boolean
  /** Without one the icon is an ornament that nobody reads out. */
  label?: string
}

export function Icon({
  icon: Glyph,
  size = 'md',
  muted = false,
  tone,
  mirror = false,
  label,
}: Props) {
  const theme = useTheme()
  const reading = useReading()
  const {text, text_contrast_medium} = theme.atoms
  const color = tone ? toneColor(theme, tone) : (muted ? text_contrast_medium : text).color
  const edge = ICON_SIZE[size]
  return (
    <View
      {...(label
        ? {accessible: true, role: 'img', accessibilityLabel: label, accessibilityHint: ''}
        : {'aria-hidden': true, importantForAccessibility: 'no-hide-descendants'})}
      style={[{width: edge, height: edge}, mirror && reading.mirror]}
    >
      <Glyph size={edge} style={{color}} />
    </View>
  )
}
