/*
 * Shows a link to an account's shop in the header of its profile, made from the store query and
 * the handle.
 */
import {View} from 'react-native'
import {ChainLink_Stroke2_Corner0_Rounded as ChainLink} from '@/components/icons/ChainLink'
import {useReading} from '@/components/kit/reading'
import {InlineLinkText} from '@/components/Link/Link'
import {atoms as a, useTheme} from '@/components/theme'
import {shopLink} from '@/lib/links/shop-link'
import {forceLTR} from '@/lib/strings/text'
import {useStoreProfileQuery} from '@/state/shop/queries/store'

interface Props {
  profile: {did: string; handle: string}
}

/** The address of the account's shop, when it has one that is open. */
export function StorefrontBioLink({profile: {did, handle}}: Props) {
  const {atoms} = useTheme()
  const {row} = useReading()
  const {data: store} = useStoreProfileQuery(did)
  const link = shopLink(store, handle)
  // The store is undefined until the query answers, so shopLink has to cope with that. Keep this
  // return below the hooks, which must run in the same order on each render.
  if (!link) return null
  const text = forceLTR(link.replace(/^https?:\/\//, ''))
  return (
    <View testID="profileShopLink" style={[row, a.align_center, a.gap_xs]}>
      <ChainLink size="sm" style={atoms.text_contrast_medium} />
      <InlineLinkText
        to={link}
        label={text}
        numberOfLines={1}
        ellipsizeMode="middle"
        disableMismatchWarning
        style={[a.flex_shrink, a.text_md, a.leading_snug]}
      >
        {text}
      </InlineLinkText>
    </View>
  )
}
