import {useLingui} from '@lingui/react/macro'
import {atoms as a} from '@/components/theme'
import {PlainInput} from './PlainInput'

interface Props {
  value: string
  onChange: (text: string) => void
  onBlur: () => void
  disabled?: boolean
}

export function TimeInput({value, onChange, onBlur, disabled}: Props) {
  const {t} = useLingui()
  return (
    <PlainInput
      value={value}
      placeholder={t`HH:MM`}
      accessibilityLabel={t`Time`}
      accessibilityHint={t`Enter a time as HH:MM`}
      maxLength={5}
      editable={!disabled}
      onChangeText={onChange}
      onBlur={onBlur}
      style={[a.text_sm, a.text_center, {width: 60}]}
    />
  )
}
