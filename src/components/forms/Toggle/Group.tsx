import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {atoms as a} from '@/components/theme'
import {type ToggleGroup, ToggleGroupContext} from './context'

export interface GroupProps {
  children: ReactNode
  /** The names of the chosen items. */
  values: readonly string[]
  onChange: (values: string[]) => void
  disabled?: boolean
  type?: ToggleGroup['type']
  /** With so many chosen, the others can't be. For checkboxes. */
  maxSelections?: number
  label: string
  style?: StyleProp<ViewStyle>
}

/** Choices that belong together: any number of them, or one ("radio"). The caller keeps the values. */
export function Group({
  children,
  values: given,
  onChange,
  disabled = false,
  type = 'checkbox',
  maxSelections,
  label,
  style,
}: GroupProps) {
  const isRadio = type === 'radio'
  const values = isRadio ? given.slice(0, 1) : given
  const setFieldValue: ToggleGroup['setFieldValue'] = ({name, value}) => {
    if (isRadio) return onChange([name])
    const others = values.filter(other => other !== name)
    onChange(value ? [...others, name] : others)
  }
  const maxSelectionsReached = !isRadio && !!maxSelections && values.length >= maxSelections
  return (
    <ToggleGroupContext.Provider
      value={{type, values, disabled, maxSelectionsReached, setFieldValue}}
    >
      <View
        style={[a.w_full, style]}
        {...(isRadio && {role: 'radiogroup', accessibilityLabel: label})}
      >
        {children}
      </View>
    </ToggleGroupContext.Provider>
  )
}
