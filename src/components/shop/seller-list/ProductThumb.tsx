import {Image} from 'expo-image'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {RADIUS} from '@/components/kit/tokens'
import {Icon, type KitIcon} from '@/components/studio-kit/Icon'
import {atoms as a, useTheme} from '@/components/theme'
import {MirvakBox} from './MirvakBox'

interface Props {
  uri?: string | null
  /** Of its side, or as wide as its place. */
  size?: number | '100%'
  /** In the place of a photo. */
  icon?: KitIcon
  /** In the place of that icon. */
  children?: ReactNode
}

const WIDE = 14

/** The photo of something that is sold; nobody has to be read it. */
export function ProductThumb({uri, size = 40, icon = MirvakBox, children}: Props) {
  const {atoms} = useTheme()
  const isWide = size === '100%'
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[
        a.align_center,
        a.justify_center,
        a.overflow_hidden,
        a.curve_continuous,
        atoms.bg_contrast_50,
        {width: size, aspectRatio: 1, borderRadius: isWide ? WIDE : RADIUS.thumb},
      ]}
    >
      {uri ? (
        <Image
          source={{uri}}
          contentFit="cover"
          cachePolicy="memory-disk"
          style={[a.w_full, a.h_full]}
        />
      ) : (
        (children ?? <Icon icon={icon} size={isWide ? '3xl' : size >= 56 ? 'lg' : 'sm'} muted />)
      )}
    </View>
  )
}
