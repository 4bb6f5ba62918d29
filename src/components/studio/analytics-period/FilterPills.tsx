/*
 * Turns options with a key and a label into the key and name that ChoiceChips takes, and hands the
 * chosen key to onChange. Key ties the options, the active key and the handler to one union of
 * strings.
 */
import {ChoiceChips} from '@/components/controls/ChoiceChips'

interface Props<Key extends string> {
  options: readonly {key: Key; label: string}[]
  activeKey: Key
  onChange: (key: Key) => void
  size?: 'sm' | 'md'
  accessibilityLabel: string
}

/** What figures can be narrowed to, or sorted by. */
export const FilterPills = <Key extends string>({
  options,
  activeKey,
  onChange,
  size = 'md',
  accessibilityLabel,
}: Props<Key>) => (
  <ChoiceChips
    size={size === 'sm' ? 'small' : 'medium'}
    accessibilityLabel={accessibilityLabel}
    choices={options.map(({key, label: name}) => ({key, name}))}
    chosen={activeKey}
    onChoose={onChange}
  />
)
