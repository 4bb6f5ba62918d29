import {Pressable} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'

interface Props {
  testID?: string
  label: string
  hint?: string
  disabled?: boolean
  onPress: () => void
}

/** The cross in the upper corner of a small picture that can be taken away again. */
export function RemoveMark({testID, label, hint, disabled, onPress}: Props) {
  const {atEnd} = useReading()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      disabled={disabled}
      hitSlop={10}
      onPress={onPress}
      style={[
        a.absolute,
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {top: 4, width: 24, height: 24, backgroundColor: 'rgba(0,0,0,0.6)'},
        atEnd(4),
      ]}
    >
      <Cross size="xs" fill="#FFFFFF" />
    </Pressable>
  )
}
