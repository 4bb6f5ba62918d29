import type {ReactNode} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, type Theme, useTheme} from '@/components/theme'
import {type ToggleItem, useItemContext} from './context'
import {type GroupProps, Group as ToggleGroup} from './Group'
import {type ItemProps, Item as ToggleItemView} from './Item'

/** A bar of adjoining buttons, of which one is chosen, or several. */
export function Group({
  children,
  multiple = false,
  ...rest
}: Omit<GroupProps, 'type'> & {multiple?: boolean}) {
  const {atoms} = useTheme()
  const row = useRow()
  return (
    <ToggleGroup {...rest} type={multiple ? 'checkbox' : 'radio'}>
      <View
        style={[
          a.w_full,
          row,
          a.rounded_sm,
          a.overflow_hidden,
          a.border,
          atoms.border_contrast_low,
        ]}
      >
        {children}
      </View>
    </ToggleGroup>
  )
}

const styles = StyleSheet.create({
  button: {flexGrow: 1, flexShrink: 1, flexBasis: 0},
  inner: {borderLeftWidth: 1, marginLeft: -1, flexGrow: 1, paddingBottom: 10},
})

export function Button({children, ...rest}: ItemProps & {children?: ReactNode}) {
  return (
    <ToggleItemView {...rest} style={styles.button}>
      <ButtonInner>{children}</ButtonInner>
    </ToggleItemView>
  )
}

function fillOf({palette, atoms, scheme}: Theme, item: ToggleItem): (ViewStyle | false)[] {
  const {selected, disabled} = item
  const touched = item.hovered || item.pressed
  return [
    disabled && {backgroundColor: palette.contrast_100},
    selected && {backgroundColor: disabled ? palette.contrast_500 : palette.contrast_800},
    touched && (scheme === 'light' ? atoms.bg_contrast_100 : atoms.bg_contrast_25),
    touched && selected && {backgroundColor: palette.contrast_800},
  ]
}

function ButtonInner({children}: {children: ReactNode}) {
  const theme = useTheme()
  const {bg, border_contrast_low} = theme.atoms
  const fill = fillOf(theme, useItemContext())
  return (
    <View style={[a.py_md, a.px_md, styles.inner, bg, border_contrast_low, fill]}>{children}</View>
  )
}

export function ButtonText({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  const {selected, disabled} = useItemContext()
  return (
    <Text
      style={[
        a.text_center,
        a.font_semi_bold,
        selected ? atoms.text_inverted : atoms.text_contrast_medium,
        disabled && {opacity: 0.5},
      ]}
    >
      {children}
    </Text>
  )
}
