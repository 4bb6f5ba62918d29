/*
 * Lets a seller pick one of their collections as the value of a setting, by its id. The query
 * decides which of four things is seen: a loader, an error with a retry, a sentence for an empty
 * list, or the pills.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {Pill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSession} from '@/state/session'
import {useSellerCollectionsQuery} from '@/state/shop/queries/collections'

interface Props {
  /** The id of the one in use. */
  value: unknown
  onChange: (id: string) => void
}

/** One of the seller's own collections. */
export function CollectionChoice({value, onChange}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const {currentAccount} = useSession()
  const {data, isError, refetch} = useSellerCollectionsQuery(currentAccount?.did ?? '')
  // Data is looked at before the error, so a list that is there stays in sight even when `isError`
  // is set as well.
  if (!data) {
    return isError ? (
      <LoadError
        variant="row"
        sentence={t`Your collections could not be loaded.`}
        onRetry={() => void refetch()}
      />
    ) : (
      <Loader size="md" />
    )
  }
  // Loaded but empty, which is not the same as the missing data above.
  if (!data.length) {
    return (
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`You have no collections yet.`}
      </Text>
    )
  }
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {data.map(({id, name}) => (
        <View key={id} style={[a.justify_center, {minHeight: 44}]}>
          <Pill label={name} selected={value === id} onPress={() => onChange(id)} />
        </View>
      ))}
    </View>
  )
}
