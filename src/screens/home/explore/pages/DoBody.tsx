/*
 * Puts a strip of bookable services above the posts of a town. The kind or words asked for become
 * the search text, and the town narrows the search.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {BookablesStrip} from '@/components/shop/commerce-tiles/BookablesRow'
import {useOpenService} from '@/components/shop/shop-marketplace/useOpenService'
import {atoms as a} from '@/components/theme'
import {DO_ALL} from '@/lib/actions/action'
import {whatWord} from '@/lib/actions/words'
import {isStay} from '@/lib/bookings/api/archetype'
import {BROWSE} from '@/lib/shop/api/products'
import {useServiceSearchQuery} from '@/state/bookings/queries/services/services'
import {rowsOf} from '@/state/trade/queries/pages'

const MOST = 8

interface Props {
  town: string
  /** A kind, or words. */
  what: string
  isActive: boolean
}

/** What can be booked in the town. */
export function DoBody({town, what, isActive}: Props) {
  const {i18n} = useLingui()
  const openService = useOpenService()
  // An empty wish and DO_ALL both fall back to BROWSE; anything else is turned into a word through
  // the reader's translations.
  const wish = what && what !== DO_ALL ? whatWord(message => i18n._(message), what, true) : BROWSE
  const query = useServiceSearchQuery(wish, {city: town}, {enabled: isActive && town !== ''})
  // Stays are dropped before the cut, so they take none of the eight places: ten services with
  // three stays leave seven.
  const services = rowsOf(query.data, page => page.services)
    .filter(service => !isStay(service))
    .slice(0, MOST)
  if (!town || !services.length) return null
  return (
    <View testID="doServices" style={a.py_md}>
      <BookablesStrip services={services} onPressService={({id}) => openService(id)} />
    </View>
  )
}
