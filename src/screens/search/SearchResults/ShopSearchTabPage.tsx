/*
 * Holds the market back until `active` is first true, then keeps it mounted when `active` turns
 * false, while a new `searchInput` still flows into it.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {ShopMarketplace} from '@/components/shop/shop-marketplace/ShopMarketplace'
import {atoms as a} from '@/components/theme'

interface Props {
  active: boolean
  searchInput: string
}

/** The market, from the first time that it is looked at. */
export function ShopSearchTabPage({active, searchInput}: Props) {
  const [wasActive, setWasActive] = useState(active)
  // `wasActive` goes from false to true once and never back, so this update during render cannot
  // loop.
  if (active && !wasActive) setWasActive(true)
  return (
    <View style={a.flex_1}>
      {wasActive && <ShopMarketplace embedded searchInput={searchInput} />}
    </View>
  )
}
