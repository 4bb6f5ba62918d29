import {useLingui} from '@lingui/react/macro'
import {atoms as a, useTheme} from '@/components/theme'
import {PlainInput} from './PlainInput'

interface Props {
  value: string
  onChange: (text: string) => void
  label: string
  hint: string
}

/** A day, typed as its key. */
export function DateInput({value, onChange, label, hint}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <PlainInput
      value={value}
      placeholder={t`YYYY-MM-DD`}
      accessibilityLabel={label}
      accessibilityHint={hint}
      maxLength={10}
      onChangeText={onChange}
      style={[atoms.bg, a.px_md, {fontSize: 13, height: 44, minWidth: 130}]}
    />
  )
}
