import {type ReactNode, useContext, useState} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import Animated, {Easing, LinearTransition} from 'react-native-reanimated'
import {InSurface} from '@/components/Button/context'
import {useRow} from '@/components/kit/row'
import {atoms as a, useTheme} from '@/components/theme'
import {type Position, RootContext, type RootContextValue} from './context'

interface Props<Value> {
  label: string
  type?: RootContextValue['type']
  size?: RootContextValue['size']
  value: Value
  onChange: (value: Value) => void
  children: ReactNode
  style?: StyleProp<ViewStyle>
  accessibilityHint?: string
}

/** Options side by side, of which one holds. A raised thumb slides to it. */
export function Root<Value>({
  label,
  type = 'radio',
  size = 'large',
  value,
  onChange,
  children,
  style,
  accessibilityHint = '',
}: Props<Value>) {
  const {atoms} = useTheme()
  const row = useRow()
  const raised = useContext(InSurface)
  const [selectedPosition, setPosition] = useState<Position | null>(null)
  const updatePosition = (next: Position) =>
    setPosition(now => (now?.x === next.x && now.width === next.width ? now : next))
  const onSelectValue: RootContextValue['onSelectValue'] = (next, position) => {
    onChange(next as Value)
    if (position) updatePosition(position)
  }
  return (
    <View
      role={type === 'tabs' ? 'tablist' : 'radiogroup'}
      accessibilityLabel={label}
      accessibilityHint={accessibilityHint}
      style={[
        a.w_full,
        a.flex_1,
        a.relative,
        row,
        a.rounded_lg,
        a.curve_continuous,
        a.p_xs,
        raised ? atoms.bg_contrast_100 : atoms.bg_contrast_50,
        style,
      ]}
    >
      {selectedPosition && <Slider {...selectedPosition} />}
      <RootContext.Provider
        value={{type, size, selectedValue: value, selectedPosition, onSelectValue, updatePosition}}
      >
        {children}
      </RootContext.Provider>
    </View>
  )
}

const SLIDE = LinearTransition.easing(Easing.out(Easing.exp)).duration(200)

function Slider({x, width}: Position) {
  const {atoms} = useTheme()
  return (
    // Android draws what has a shadow over what has none, unless a view of its own keeps it apart.
    <View style={[a.absolute, a.inset_0, a.pointer_events_none]}>
      <Animated.View
        layout={SLIDE}
        style={[
          a.absolute,
          a.curve_continuous,
          a.rounded_md,
          atoms.bg,
          {top: 4, bottom: 4, left: x, width, elevation: 0.25},
        ]}
      />
    </View>
  )
}
