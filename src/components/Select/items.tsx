/*
 * Draws the rows of a select's list. `Item` compares its value with the chosen one and passes the
 * result, with the button's own states, through `SelectItemContext`, from which `ItemText` and
 * `ItemIndicator` take their look. A press goes to the dialog first and to the owner after it. An
 * `Item` has to stand inside both a `Root` and a dialog, since it needs the value of one and the
 * `close` of the other.
 */
import type {ReactNode} from 'react'
import {type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native'
import {Button} from '@/components/Button/Button'
import {useDialogContext} from '@/components/Dialog'
import {BaseRadio} from '@/components/forms/Toggle'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {SelectItemContext, useItemContext, useSelectContext} from './context'

interface ItemProps {
  value: unknown
  label: string
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** One choice. It is reported once the list has closed. */
export function Item({children, value, label, style}: ItemProps) {
  const {value: chosen, onValueChange} = useSelectContext()
  const {close} = useDialogContext()
  const {atoms} = useTheme()
  const row = useRow()
  // The same strict comparison by which `Content` finds the item for the trigger: 1 and "1" are
  // different choices. A press on the row that is already chosen is reported as well.
  const selected = value === chosen
  return (
    <Button
      role="listitem"
      label={label}
      aria-selected={selected}
      style={a.flex_1}
      onPress={() => close(() => onValueChange?.(value))}
    >
      {({hovered, focused, pressed}) => (
        <SelectItemContext.Provider value={{selected, hovered, focused, pressed}}>
          <View
            style={[
              a.flex_1,
              a.px_xl,
              a.py_md,
              a.gap_sm,
              a.align_center,
              row,
              (focused || pressed) && atoms.bg_contrast_25,
              style,
            ]}
          >
            {children}
          </View>
        </SelectItemContext.Provider>
      )}
    </Button>
  )
}

interface ItemTextProps {
  children?: ReactNode
  style?: StyleProp<TextStyle>
  emoji?: boolean
}

/**
 * Outside an `Item` the context's defaults hold, so the text is drawn as not selected and nothing
 * is thrown.
 */
export function ItemText({children, style, emoji}: ItemTextProps) {
  const {selected} = useItemContext()
  return (
    <Text emoji={emoji} style={[a.text_md, selected && a.font_semi_bold, style]}>
      {children}
    </Text>
  )
}

/**
 * With an icon, a row that isn't selected keeps an empty box of the same width, so the texts of
 * all rows start at one line. Without an icon the radio mark is drawn, which shows both states
 * itself.
 */
export function ItemIndicator({icon: Icon}: {icon?: IconComponent}) {
  const {selected, focused, hovered} = useItemContext()
  if (Icon) return <View style={{width: 24}}>{selected && <Icon size="md" />}</View>
  return (
    <BaseRadio
      selected={selected}
      focused={focused}
      hovered={hovered}
      isInvalid={false}
      disabled={false}
    />
  )
}

export function Separator() {
  const {border_contrast_low} = useTheme().atoms
  return <View style={[a.flex_1, a.border_b, border_contrast_low, a.mx_xl, a.my_xs]} />
}
