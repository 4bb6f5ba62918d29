import {type ReactNode, useContext} from 'react'
import {
  type GestureResponderEvent,
  Pressable,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'
import {InSurface} from '@/components/Button/context'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {followLink} from '@/components/Link/follow'
import {useLinkNavigation, useLinkOpener} from '@/components/Link/host'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {ItemContext, useMenuContext, useMenuItemContext} from './context'

export interface ViewProps {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}

interface ItemProps extends ViewProps {
  label: string
  /** Runs once the menu has closed. */
  onPress?: (event: GestureResponderEvent) => void
  disabled?: boolean
  /** Of one that is chosen from several: whether it is the one that holds. */
  selected?: boolean
  /** Where the item leads, in place of a handler or after it. */
  href?: string
  testID?: string
}

export function Item({
  children,
  label,
  onPress,
  disabled = false,
  selected,
  style,
  href,
  testID,
}: ItemProps) {
  const {control} = useMenuContext()
  const {atoms} = useTheme()
  const row = useRow()
  const {state: pressed, onIn, onOut} = useInteractionState()
  const {state: focused, onIn: onFocus, onOut: onBlur} = useInteractionState()
  const navigation = useLinkNavigation()
  const openLink = useLinkOpener()
  // In the dark themes a sheet is a shade lighter than the screen, and so are the rows on it.
  const raised = useContext(InSurface)
  const act = (event: GestureResponderEvent) => {
    onPress?.(event)
    if (href) followLink(undefined, {href, navigation, openLink})
  }
  const lit = !disabled && (pressed || focused)
  return (
    <Pressable
      accessibilityRole="menuitem"
      accessibilityLabel={label}
      aria-selected={selected}
      disabled={disabled}
      testID={testID}
      onPressIn={onIn}
      onPressOut={onOut}
      onFocus={onFocus}
      onBlur={onBlur}
      onPress={event => control.close(() => act(event))}
      style={[
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        a.rounded_lg,
        raised ? atoms.bg_contrast_100 : atoms.bg_contrast_25,
        {minHeight: 50},
        lit && (raised ? atoms.bg_contrast_200 : atoms.bg_contrast_100),
        style,
      ]}
    >
      <ItemContext.Provider value={{disabled}}>{children}</ItemContext.Provider>
    </Pressable>
  )
}

interface WordsProps {
  children?: ReactNode
  style?: StyleProp<TextStyle>
}

export function ItemText({children, style}: WordsProps) {
  const {atoms} = useTheme()
  const {disabled} = useMenuItemContext()
  const reading = useReading()
  const lines = useIsTextLarge() ? 2 : 1
  return (
    <Text
      numberOfLines={lines}
      ellipsizeMode={lines > 1 ? 'tail' : 'middle'}
      style={[
        a.flex_1,
        a.text_md,
        atoms.text,
        reading.typed,
        style,
        disabled && atoms.text_contrast_low,
      ]}
    >
      {children}
    </Text>
  )
}

interface IconProps {
  icon: IconComponent
  fill?: (item: {disabled: boolean}) => string
}

export function ItemIcon({icon: Icon, fill}: IconProps) {
  const {text_contrast_low, text_contrast_medium} = useTheme().atoms
  const {disabled} = useMenuItemContext()
  const {color} = disabled ? text_contrast_low : text_contrast_medium
  return <Icon size="md" fill={fill ? fill({disabled}) : color} />
}

export function ItemRadio({selected}: {selected: boolean}) {
  const {atoms, palette} = useTheme()
  return (
    <View
      style={[
        a.justify_center,
        a.align_center,
        a.rounded_full,
        atoms.border_contrast_high,
        {borderWidth: 1, height: 20, width: 20},
      ]}
    >
      {selected && (
        <View
          style={[a.rounded_full, {height: 14, width: 14, backgroundColor: palette.primary_500}]}
        />
      )}
    </View>
  )
}

export function LabelText({children, style}: WordsProps) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text style={[a.font_semi_bold, text_contrast_medium, {marginBottom: -8}, style]}>
      {children}
    </Text>
  )
}

/** A row that is not pressed. */
export function ContainerItem({children, style}: ViewProps) {
  const row = useRow()
  return (
    <View
      style={[row, a.align_center, a.gap_sm, a.px_sm, a.rounded_sm, {paddingVertical: 8}, style]}
    >
      {children}
    </View>
  )
}
