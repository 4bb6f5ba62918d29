import {type ReactNode, useEffect} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {dismissKeyboard} from '@/platform/keyboard/views'

interface Props {
  isOn: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Fields and choices that nobody can change while they are being sent. The page around them still scrolls. */
export function Still({isOn, style, children}: Props) {
  // A field that has the keyboard still takes letters. A press that only marks what is missing is over by then,
  // and leaves it to the marked field.
  useEffect(() => (isOn ? afterFrame(dismissKeyboard) : undefined), [isOn])
  return (
    <View
      // The phone would take the fields out and put them back, each time it turns on or off.
      collapsable={false}
      aria-hidden={isOn}
      pointerEvents={isOn ? 'none' : undefined}
      style={style}
    >
      {children}
    </View>
  )
}
