/*
 * Chooses what stands in the place of an empty list. The checks run from the broadest reason to
 * the narrowest: an empty register, one still incomplete, a search without a match, and last the
 * chosen filter. Each sentence relies on the earlier reasons being ruled out, so the order
 * matters.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import type {Choice} from '@/lib/distribution/person'
import {useLocalRegisterState} from '@/state/distribution/people'
import {useSyncActivity} from '@/state/distribution/sync'
import {useDistributionNavigation} from '../routes'

interface Props {
  query: string
  choice: Choice
  /** People of the whole register. */
  total: number
}

/** Why the list is empty. */
export function NoPeople({query, choice, total}: Props) {
  const {t} = useLingui()
  const navigation = useDistributionNavigation()
  const {hasFailed} = useSyncActivity()
  const isWhole = useLocalRegisterState() === 'whole'
  if (!total) {
    if (isWhole) {
      const add = () => navigation.navigate('PersonEdit')
      const action = {label: t`Add a person`, primary: true, onPress: add}
      return <Empty page sentence={t`Nobody is in your register yet.`} action={action} />
    }
    // What failed is told above the list.
    if (hasFailed) return null
    return (
      <View style={a.px_lg}>
        <Loading rows={7} leading="face" subtitle />
      </View>
    )
  }
  // Has to come before the sentences below: as long as people are missing, neither 'Nobody found'
  // nor 'Everybody is confirmed' can be claimed.
  if (!isWhole) {
    return <Empty page sentence={t`Nobody found so far. Part of your register is still to come.`} />
  }
  // A search of blanks alone counts as none and falls through to the sentence about the choice.
  const words = query.trim()
  if (words) return <Empty page icon={Glass} sentence={t`Nobody found for “${words}”`} />
  return (
    <Empty
      page
      sentence={choice === 'open' ? t`Everybody is confirmed.` : t`Nobody is confirmed yet.`}
    />
  )
}
