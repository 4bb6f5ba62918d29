import {Pressable, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  label: string
  onPress: () => void
  /** The circle's. */
  color: string
}

/** A round button with its name below it. */
export function ActionButton({icon: Icon, label, onPress, color}: Props) {
  const {text, text_contrast_medium} = useTheme().atoms
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [a.align_center, a.gap_sm, {minWidth: 72, opacity: pressed ? 0.6 : 1}]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          {width: 48, height: 48, borderRadius: 24, backgroundColor: color},
        ]}
      >
        <Icon width={22} fill={text.color} />
      </View>
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[a.text_xs, a.text_center, text_contrast_medium]}
      >
        {label}
      </Text>
    </Pressable>
  )
}
