import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'

interface Look {
  /** The ground of the circle, and the colour of what is on and under it. */
  circleBg: string
  textColor: string
}

interface Props extends Look {
  icon: IconComponent
  label: string
  onPress: () => void
  disabled?: boolean
  /** For what is on or off. */
  selected?: boolean
  destructive?: boolean
}

/** Something that can be done, as a circle with its name. */
export function CircleCard({icon: Icon, textColor, destructive = false, ...card}: Props) {
  const {palette} = useTheme()
  const color = destructive ? palette.negative_500 : textColor
  return (
    <LabelledCircle {...card} textColor={color}>
      <Icon size="lg" style={{color}} />
    </LabelledCircle>
  )
}

/** How circles look on a plain ground. */
export function useCircleLook(): Look {
  const {atoms, name} = useTheme()
  return {
    circleBg: name === 'light' ? 'rgba(0,0,0,0.05)' : 'rgba(255,255,255,0.1)',
    textColor: atoms.text_contrast_medium.color,
  }
}

interface CircleProps extends Look {
  label: string
  onPress: () => void
  disabled?: boolean
  selected?: boolean
  children: ReactNode
}

export function LabelledCircle({
  label,
  circleBg,
  textColor,
  disabled = false,
  selected,
  onPress,
  children,
}: CircleProps) {
  const {either} = useReading()
  const width = useIsTextLarge() ? 84 : 64
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      aria-selected={selected}
      disabled={disabled}
      onPress={() => onPress()}
      style={({pressed}) => [
        styles.card,
        {width},
        pressed && {opacity: 0.6},
        disabled && {opacity: 0.4},
      ]}
    >
      <View style={[styles.circle, {backgroundColor: circleBg}]}>{children}</View>
      <Text
        numberOfLines={1}
        style={[styles.label, {color: textColor, writingDirection: either('ltr', 'rtl')}]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: {flexShrink: 1, alignItems: 'center'},
  circle: {
    width: 48,
    height: 48,
    borderRadius: 24,
    ...a.align_center,
    ...a.justify_center,
  },
  label: {marginTop: 6, fontSize: 11, lineHeight: 14, textAlign: 'center'},
})
