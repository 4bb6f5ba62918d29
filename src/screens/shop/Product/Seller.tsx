import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {CommerceProduct, StoreProfile} from '@/lib/trade/api/types'
import {givenName} from '@/lib/trade/shop-name'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useWriteToSeller} from '@/state/shop/useWriteToSeller'

interface Props {
  product: CommerceProduct
  store: StoreProfile | undefined
}

const FACE = 44

/** Who sells it, and the way to ask them something. */
export function Seller(props: Props) {
  return (
    <View style={a.gap_md}>
      <Shop {...props} />
      <WriteRow sellerDid={props.product.sellerDid} />
    </View>
  )
}

interface WriteProps {
  sellerDid: string
  /** Before the chat opens: takes away what lies over the pages. */
  onWrite?: () => void
}

/** The way to ask whoever sells it. */
export function WriteRow({sellerDid, onWrite}: WriteProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {write, isAwaited} = useWriteToSeller(sellerDid)
  if (!write && !isAwaited) return null
  return (
    <Pressable
      testID="writeToSeller"
      accessibilityRole="button"
      accessibilityLabel={t`Write to the seller`}
      accessibilityHint={t`Opens the chat`}
      aria-hidden={isAwaited}
      disabled={isAwaited}
      onPress={() => {
        onWrite?.()
        write?.()
      }}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        (isAwaited || pressed) && {opacity: isAwaited ? 0 : 0.6},
      ]}
    >
      <View style={[a.align_center, a.justify_center, {width: FACE, height: FACE}]}>
        <Message size="lg" fill={atoms.text_contrast_medium.color} />
      </View>
      <Text style={[a.flex_1, a.text_md, a.font_medium, a.leading_snug]}>
        {t`Write to the seller`}
      </Text>
      <RowChevron />
    </Pressable>
  )
}

function Shop({product, store}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {sellerDid, sellerName, sellerDisplayName, sellerHandle, sellerAvatar, city} = product
  // Who has several shops has one that is read by their name alone: the first.
  const [own, first] = [sellerName, store?.storeName].map(givenName)
  const name = own || first || sellerDisplayName || sellerHandle || t`The shop`
  const logo = !own || own === first ? store?.logoUrl : undefined
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityHint={t`Opens the shop`}
      onPress={() => navigation.push('Store', {sellerDid})}
      style={({pressed}) => [row, a.align_center, a.gap_md, pressed && {opacity: 0.6}]}
    >
      <UserAvatar size={FACE} avatar={logo ?? sellerAvatar} name={name} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {name}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
          {city || t`See the shop`}
        </Text>
      </View>
      <RowChevron />
    </Pressable>
  )
}
