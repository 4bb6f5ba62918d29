import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ChoiceChips} from '@/components/controls/ChoiceChips'
import {atoms as a} from '@/components/theme'

interface Props<Key extends string> {
  label: string
  items: readonly {key: Key; label: string; count?: number}[]
  chosen: Key
  onChoose: (key: Key) => void
  testID?: string
}

/** What a seller's list can be narrowed to. They look unlike the tabs that may stand above them. */
export function FilterChips<Key extends string>({
  label,
  items,
  chosen,
  onChoose,
  testID,
}: Props<Key>) {
  const {i18n} = useLingui()
  return (
    <View testID={testID}>
      <ChoiceChips
        size="medium"
        accessibilityLabel={label}
        choices={items.map(({key, label: name, count}) => ({
          key,
          name: count ? `${name} ${i18n.number(count)}` : name,
        }))}
        chosen={chosen}
        onChoose={onChoose}
        style={a.py_sm}
      />
    </View>
  )
}
