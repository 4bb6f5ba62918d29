import {Field} from '@/components/studio-kit/Field'

interface Props {
  value: string
  onChangeText: (text: string) => void
  onClear: () => void
  placeholder: string
  autoFocus?: boolean
}

/** A search in one line that can be emptied. */
export const MirvakSearchField = ({onChangeText, onClear, placeholder, ...rest}: Props) => (
  <Field
    kind="search"
    label={placeholder}
    {...rest}
    onChangeText={text => (text ? onChangeText(text) : onClear())}
  />
)
