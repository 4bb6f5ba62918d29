import {Pressable, StyleSheet, View} from 'react-native'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useIsTextLarge} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {PostOffer} from './offer'
import {usePostOffer} from './usePostOffer'

interface Props {
  postUri: string | undefined
  /** The clip is in front, or beside the one that is. */
  nearby?: boolean
}

/** On a clip: what its post offers. */
export function ImmersiveCommerceBar({postUri, nearby = true}: Props) {
  const {offer, press} = usePostOffer(postUri, nearby)
  if (!offer) return null
  const Pill = offer.kind === 'service' ? ServicePill : ProductPill
  return <Pill offer={offer} onPress={press} />
}

const BLUE = ACCENT_RAMP.primary_600
const WHITE = '#FFFFFF'

interface PillProps {
  offer: PostOffer
  onPress: () => void
}

const ProductPill = (props: PillProps) => <OfferPill {...props} icon={Bag} />
const ServicePill = (props: PillProps) => <OfferPill {...props} icon={Clock} />

function OfferPill({offer, onPress, icon: Icon}: PillProps & {icon: IconComponent}) {
  const {listed, row, paddingStart, paddingEnd} = useReading()
  const isLarge = useIsTextLarge()
  const {title, price, currency, verb} = offer
  // What has no price of its own has words in its place.
  const shownPrice = Number.isNaN(Number(price)) ? price : writePrice(Number(price), currency)
  return (
    <Pressable
      testID="offerPill"
      role="button"
      accessibilityLabel={listed([title, shownPrice, verb])}
      hitSlop={6}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.pill,
        paddingStart(12),
        paddingEnd(isLarge ? 12 : 5),
        pressed && {opacity: 0.7},
      ]}
    >
      <View>
        <Icon size="sm" fill={WHITE} />
      </View>
      <View style={[row, a.align_baseline, a.flex_shrink, a.gap_sm]}>
        <Text emoji numberOfLines={1} style={[a.text_sm, a.font_semi_bold, styles.title]}>
          {title}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, a.font_bold, a.tabular, styles.price]}>
          {shownPrice}
        </Text>
      </View>
      {/* The name of the thing needs the room of large letters. */}
      {!isLarge && (
        <View style={styles.verb}>
          <Text numberOfLines={1} style={[a.text_xs, a.font_bold, styles.verbInk]}>
            {verb}
          </Text>
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  pill: {
    maxWidth: '100%',
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    gap: 8,
    backgroundColor: BLUE,
  },
  price: {color: WHITE, flexShrink: 0},
  title: {color: WHITE, flexShrink: 1},
  verb: {
    flexShrink: 0,
    height: 26,
    borderRadius: 13,
    paddingHorizontal: 10,
    justifyContent: 'center',
    backgroundColor: WHITE,
  },
  verbInk: {color: '#006FD6'},
})
