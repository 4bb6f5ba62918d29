import {useLingui} from '@lingui/react/macro'
import {SearchInput as Field} from '@/components/SearchInput/SearchInput'

interface Props {
  label?: string
  value: string
  onChange: (text: string) => void
  testID?: string
  autoFocus?: boolean
}

/** Finds a name. */
export function SearchInput({label, onChange, ...field}: Props) {
  const {t} = useLingui()
  return <Field {...field} label={label ?? t`Search people`} onChangeText={onChange} />
}
