import {type ComponentProps, type ReactNode, useContext} from 'react'
import {Pressable, type StyleProp, type ViewStyle} from 'react-native'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useRow} from '@/components/kit/row'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {ToggleGroupContext, type ToggleItem, ToggleItemContext, useItemContext} from './context'

export interface ItemProps
  extends Omit<ComponentProps<typeof Pressable>, 'children' | 'style' | 'disabled'> {
  name: string
  /** The accessible name. */
  label: string
  /** For an item outside a group. */
  value?: boolean
  onChange?: (selected: boolean) => void
  disabled?: boolean
  isInvalid?: boolean
  type?: 'checkbox' | 'radio' | 'switch'
  style?: StyleProp<ViewStyle>
  children?: ReactNode | ((item: ToggleItem) => ReactNode)
}

/** One choice that is on or off. What is drawn in it reads `useItemContext`. */
export function Item({
  children,
  name,
  value = false,
  disabled: itemDisabled = false,
  onChange,
  isInvalid = false,
  style,
  type = 'checkbox',
  label,
  ...rest
}: ItemProps) {
  const group = useContext(ToggleGroupContext)
  const playHaptic = useHaptics()
  const row = useRow()
  const hover = useInteractionState()
  const press = useInteractionState()
  const focus = useInteractionState()

  const role = group.type === 'radio' ? 'radio' : type
  const selected = value || group.values.includes(name)
  const disabled = group.disabled || itemDisabled || (!selected && group.maxSelectionsReached)
  const item: ToggleItem = {
    name,
    selected,
    disabled,
    isInvalid,
    hovered: hover.state,
    pressed: press.state,
    focused: focus.state,
  }
  const invalid: object = {'aria-invalid': isInvalid}

  return (
    <ToggleItemContext.Provider value={item}>
      <Pressable
        accessibilityHint={undefined}
        hitSlop={HITSLOP_10}
        {...rest}
        {...invalid}
        disabled={disabled}
        aria-disabled={disabled}
        aria-checked={selected}
        aria-label={label}
        accessibilityLabel={label}
        role={role}
        accessibilityRole={role}
        aria-selected={selected}
        onPress={() => {
          playHaptic('Light')
          group.setFieldValue({name, value: !selected})
          onChange?.(!selected)
        }}
        onHoverIn={hover.onIn}
        onHoverOut={hover.onOut}
        onPressIn={press.onIn}
        onPressOut={press.onOut}
        onFocus={focus.onIn}
        onBlur={focus.onOut}
        style={[row, a.align_center, a.gap_sm, style]}
      >
        {typeof children === 'function' ? children(item) : children}
      </Pressable>
    </ToggleItemContext.Provider>
  )
}

export function LabelText({
  children,
  style,
}: Pick<ComponentProps<typeof Text>, 'children' | 'style'>) {
  const {atoms} = useTheme()
  const {disabled} = useItemContext()
  return (
    <Text
      style={[
        a.font_semi_bold,
        a.leading_tight,
        a.user_select_none,
        disabled ? atoms.text_contrast_low : atoms.text_contrast_high,
        {paddingTop: 2},
        style,
      ]}
    >
      {children}
    </Text>
  )
}
