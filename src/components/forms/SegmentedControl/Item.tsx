import {type ComponentProps, useContext, useEffect, useState} from 'react'
import {StyleSheet} from 'react-native'
import {Button, type ButtonProps, ButtonText} from '@/components/Button/Button'
import {InSurface} from '@/components/Button/context'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'
import {ItemContext, type Position, useRoot} from './context'

interface Props extends Omit<ButtonProps, 'color' | 'variant' | 'size' | 'shape' | 'value'> {
  value: unknown
}

const styles = StyleSheet.create({
  item: {flex: 1, borderRadius: 10},
  small: {minHeight: 32},
  large: {minHeight: 40},
})

/** One of the options. */
export function Item({value, style, children, onPress, ...rest}: Props) {
  const {type, size, selectedValue, onSelectValue, updatePosition} = useRoot()
  const [position, setPosition] = useState<Position>()
  const playHaptic = useHaptics()
  const active = value === selectedValue

  useEffect(() => {
    if (active && position) updatePosition(position)
  }, [active, position, updatePosition])

  return (
    <Button
      {...rest}
      {...(type === 'tabs'
        ? {role: 'tab', 'aria-selected': active}
        : {role: 'radio', 'aria-checked': active})}
      style={[styles.item, styles[size], style]}
      onLayout={({nativeEvent: {layout}}) => setPosition({x: layout.x, width: layout.width})}
      onPress={event => {
        playHaptic('Light')
        onSelectValue(value, position)
        onPress?.(event)
      }}
    >
      {state => (
        <ItemContext.Provider value={{...state, active}}>
          {typeof children === 'function' ? children(state) : children}
        </ItemContext.Provider>
      )}
    </Button>
  )
}

export function ItemText({style, ...rest}: ComponentProps<typeof ButtonText>) {
  const {atoms} = useTheme()
  const item = useContext(ItemContext)
  if (!item) {
    throw new Error('SegmentedControl.ItemText must be used within a SegmentedControl.Item')
  }
  const {active, focused, hovered, pressed} = item
  // The track of a control that stands in a surface is darker.
  const isRaised = useContext(InSurface)
  const isClear = focused || hovered || pressed || isRaised
  const ink = active ? atoms.text : isClear ? atoms.text_contrast_medium : atoms.text_contrast_low
  return (
    <ButtonText
      // The options share one row, whatever the phone's text size.
      maxFontSizeMultiplier={1.2}
      {...rest}
      style={[a.text_center, a.text_md, a.font_medium, a.px_xs, ink, style]}
    />
  )
}
