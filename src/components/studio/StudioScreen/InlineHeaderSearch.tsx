import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {atoms as a} from '@/components/theme'

interface Props {
  placeholder: string
  query: string
  onQueryChange: (query: string) => void
  /** Leaves the search, with an empty query. */
  onClose: () => void
}

/** A search that takes the place of a header's title. */
export function InlineHeaderSearch({placeholder, query, onQueryChange, onClose}: Props) {
  const {t} = useLingui()
  const row = useRow()
  return (
    <View style={[row, a.flex_1, a.align_center, a.gap_xs]}>
      <View style={a.flex_1}>
        <SearchInput autoFocus label={placeholder} value={query} onChangeText={onQueryChange} />
      </View>
      <Button
        label={t`Cancel`}
        accessibilityHint={t`Closes the search`}
        size="small"
        variant="ghost"
        color="primary"
        onPress={() => {
          onQueryChange('')
          onClose()
        }}
      >
        <ButtonText>{t`Cancel`}</ButtonText>
      </Button>
    </View>
  )
}
