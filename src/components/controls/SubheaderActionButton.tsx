import type {ReactNode} from 'react'
import {Pressable, type StyleProp, View, type ViewStyle} from 'react-native'
import {atoms as a, useIsDark} from '@/components/theme'

interface Props {
  onPress: () => void
  accessibilityLabel: string
  accessibilityHint?: string
  children: ReactNode
  style?: StyleProp<ViewStyle>
}

export function SubheaderActionButton({
  onPress,
  accessibilityLabel,
  accessibilityHint = '',
  children,
  style,
}: Props) {
  const borderColor = useIsDark() ? 'rgba(215,245,196,0.32)' : '#d7f5c4'
  return (
    <Pressable
      role="button"
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      onPress={onPress}
      style={({pressed}) => [
        a.flex_row,
        a.align_center,
        a.justify_center,
        a.bg_transparent,
        {borderWidth: 2, borderColor, borderRadius: 4, height: 36, paddingHorizontal: 12, gap: 6},
        {opacity: pressed ? 0.7 : 1},
        style,
      ]}
    >
      <View style={[a.flex_row, a.align_center, {gap: 6}]}>{children}</View>
    </Pressable>
  )
}
