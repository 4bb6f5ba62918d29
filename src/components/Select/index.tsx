/*
 * Joins the pieces of a select through two contexts. `Root` passes down the owner's value, its
 * callback and the dialog's control, and beside them a state for the chosen item. `Trigger` opens
 * the dialog, `Content` fills that state with the item that matches the value, and `ValueText` and
 * `Trigger` read their words from it. The value itself is not kept here: a choice shows as chosen
 * once the owner passes the new value back.
 */
import {type ReactNode, useContext, useState} from 'react'
import type {StyleProp, TextStyle} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {type DialogControl, useDialogControl} from '@/components/Dialog'
import {ChevronTopBottom_Stroke2_Corner0_Rounded} from '@/components/icons/ChevronTopBottom'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {atoms as a, useTheme} from '@/components/theme'
import {SelectContext, useSelectContext, ValueTextContext} from './context'

export {Content} from './Content'
export {useItemContext} from './context'
export {Item, ItemIndicator, ItemText, Separator} from './items'

interface RootProps<Value> {
  value?: Value
  onValueChange?: (value: Value) => void
  /** The trigger takes no press. */
  disabled?: boolean
  children?: ReactNode
}

/** A field with one choice out of a list that its trigger opens. */
export function Root<Value>({children, value, onValueChange, disabled}: RootProps<Value>) {
  const control = useDialogControl()
  // The item and its setter go down as one pair. The item is undefined until `Content` finds a
  // match, and `ValueText` shows its placeholder till then.
  const shown = useState<unknown>()
  return (
    <SelectContext.Provider value={{control, value, onValueChange, disabled}}>
      <ValueTextContext.Provider value={shown}>{children}</ValueTextContext.Provider>
    </SelectContext.Provider>
  )
}

/**
 * What a trigger drawn by the caller gets. Hover is not followed, so it is fixed to false; focus
 * and press change only if the handlers in `props` are put on the caller's own view.
 */
interface TriggerChildProps {
  IS_NATIVE: true
  control: DialogControl
  state: {hovered: false; focused: boolean; pressed: boolean}
  props: {
    onPress: () => void
    onFocus: () => void
    onBlur: () => void
    onPressIn: () => void
    onPressOut: () => void
    accessibilityLabel: string
    accessibilityValue?: {text: string}
  }
}

interface TriggerProps {
  label: string
  children: ReactNode | ((trigger: TriggerChildProps) => ReactNode)
}

export function Trigger({children, label}: TriggerProps) {
  const {control, disabled = false} = useSelectContext()
  const focus = useInteractionState()
  const press = useInteractionState()
  const [item] = useContext(ValueTextContext)
  // With the label "Order" and the item "Newest", the value is read out as "Newest". With the
  // label "Order: Newest" it is left out, so that it isn't heard twice. An item without a `label`
  // gives no value either.
  const chosen = item === undefined ? undefined : labelOf(item)
  // Some labels tell it themselves.
  const accessibilityValue = chosen && !label.includes(chosen) ? {text: chosen} : undefined
  // The check is needed for a trigger drawn by the caller, which isn't told of `disabled` and
  // could still pass a press on.
  const open = () => {
    if (!disabled) control.open()
  }
  if (typeof children === 'function') {
    return children({
      IS_NATIVE: true,
      control,
      state: {hovered: false, focused: focus.state, pressed: press.state},
      props: {
        onPress: open,
        onFocus: focus.onIn,
        onBlur: focus.onOut,
        onPressIn: press.onIn,
        onPressOut: press.onOut,
        accessibilityLabel: label,
        accessibilityValue,
      },
    })
  }
  return (
    <Button
      label={label}
      accessibilityValue={accessibilityValue}
      onPress={open}
      disabled={disabled}
      size="small"
      color="secondary"
      shape="rectangular"
      style={[a.flex_1, a.justify_between]}
    >
      {children}
    </Button>
  )
}

interface ValueTextProps<Shown> {
  placeholder?: string
  /** The text for the chosen item, where it is not the item's `label`. */
  children?: (item: Shown) => string
  style?: StyleProp<TextStyle>
}

/**
 * `Trigger` stands above this and may still use it, as it is called on render, when the whole
 * module has been run.
 */
const labelOf = (item: unknown) => (item as {label?: string}).label

// biome-ignore lint/suspicious/noExplicitAny: the caller knows what its items are
export function ValueText<Shown = any>({placeholder, children, style}: ValueTextProps<Shown>) {
  const [item] = useContext(ValueTextContext)
  const {text} = useTheme().atoms
  // The caller's function is not called before there is an item. Empty words from it or from a
  // missing `label` give way to the placeholder.
  const words = item === undefined ? '' : children ? children(item as Shown) : labelOf(item)
  return (
    <ButtonText emoji numberOfLines={1} style={[text, a.font_normal, style]}>
      {words || placeholder}
    </ButtonText>
  )
}

export const Icon = () => <ButtonIcon icon={ChevronTopBottom_Stroke2_Corner0_Rounded} />
