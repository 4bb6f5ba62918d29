/*
 * Draws one menu action as a tinted circle with an icon and a short label below it. It must stand
 * inside a menu, because a press goes through that menu's control: the action is handed to close
 * and not run directly.
 */
import {Pressable, StyleSheet, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {readingOf} from '@/components/kit/reading'
import {useMenuContext} from '@/components/Menu'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  label: string
  /** Runs once the menu has closed. */
  onPress: () => void
  /**
   * Blocks the press and dims the tile to 0.4, which wins over the pressed 0.6 because it comes
   * later in the style list.
   */
  disabled?: boolean
  destructive?: boolean
  /**
   * Decides the writing direction of the label only.
   */
  isArabic?: boolean
}

/** A round tile of a post's menu. */
export function CircleCard({
  icon: Icon,
  label,
  onPress,
  disabled = false,
  destructive = false,
  isArabic = false,
}: Props) {
  const {atoms, palette, name} = useTheme()
  const {control} = useMenuContext()
  const press = useIslandPress()
  // Shared by icon and label, so a destructive action is red in both.
  const color = destructive ? palette.negative_500 : atoms.text_contrast_medium.color
  // See-through, so that the circle tints whatever lies behind it; every theme not named light
  // gets the white tint.
  const backgroundColor = name === 'light' ? 'rgba(0,0,0,0.05)' : 'rgba(255,255,255,0.1)'
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityState={{disabled}}
      disabled={disabled}
      {...press(() => control.close(onPress))}
      style={({pressed}) => [styles.card, pressed && {opacity: 0.6}, disabled && {opacity: 0.4}]}
    >
      <View style={[styles.circle, {backgroundColor}]}>
        <Icon size="lg" style={{color}} />
      </View>
      <Text
        numberOfLines={1}
        style={[
          styles.label,
          {color},
          {writingDirection: readingOf(isArabic).either('ltr', 'rtl')},
        ]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

/**
 * The radius is half of 48, which makes the circle round. The card is 20 wider, to give the label
 * more room.
 */
const styles = StyleSheet.create({
  card: {width: 68, alignItems: 'center'},
  circle: {
    ...{width: 48, height: 48, borderRadius: 24},
    ...a.align_center,
    ...a.justify_center,
  },
  label: {marginTop: 6, fontSize: 11, lineHeight: 14, textAlign: 'center'},
})
