import {useNamed} from '@/components/kit/named'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {givenName} from '@/lib/trade/shop-name'
import {useStoreProfilesQuery} from '@/state/shop/queries/store'

/** What shops ask of those who pay in cash, a line each. */
export function HowToPay({sellers}: {sellers: readonly string[]}) {
  const {atoms} = useTheme()
  const named = useNamed()
  const dids = [...new Set(sellers)]
  const stores = useStoreProfilesQuery(dids)
  return dids.map(did => {
    const {paymentInstructions, storeName} = stores[did] ?? {}
    const words = paymentInstructions?.trim()
    const shop = dids.length > 1 && givenName(storeName)
    return (
      words && (
        <Text
          key={did}
          testID="howToPay"
          emoji
          style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
        >
          {shop ? named(isolated(shop), words) : words}
        </Text>
      )
    )
  })
}
