import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {About} from '@/components/bookings/service/About'
import {useTermsOf} from '@/components/bookings/service/deposit'
import {ListingVoices} from '@/components/bookings/service/ListingVoices'
import {PayNote} from '@/components/bookings/service/PayNote'
import {GlassCircle} from '@/components/glass/buttons'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {Foot} from '@/components/orders/checkout/Foot'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {ScrollBody} from '@/components/scroll-body/ScrollBody'
import {nightPrice} from '@/components/stays/price'
import {Rating} from '@/components/stays/Rating'
import {PHOTO_ASPECT, StayPhoto} from '@/components/stays/StayPhoto'
import {LineText, Part, WhatIsThere} from '@/components/stays/WhatIsThere'
import {factsOf} from '@/components/stays/words'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Stay} from '@/lib/stays/stay'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {MediaPager} from '@/screens/shop/Product/MediaPager'
import {WriteRow} from '@/screens/shop/Product/Seller'
import {useShutOut} from '@/state/people/useShutOut'
import {useHouseOf, useWay} from '@/state/shop/house'

interface Props {
  stay: Stay
  /** What takes time to draw waits until the room stands open. */
  isWhole: boolean
  onClose: () => void
  onTake?: () => void
}

/** One stay, from its pictures to its host. */
export function Room({stay, isWhole, onClose, onTake}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row, atStart, inLine} = useReading()
  const {top} = useSafeAreaInsets()
  const {width} = useWindowDimensions()
  const {id, title, area, address, rating, photos, about} = stay
  const size = {width, height: width / PHOTO_ASPECT}
  const takeWords = stay.price === null ? t`Ask for a price` : t`Take it`
  const terms = useTermsOf(stay)
  const {sellerDid, sellerHandle, projectId, host} = stay
  const seller = {sellerDid, sellerHandle, projectId, sellerDisplayName: host.name}
  const house = useHouseOf(seller)
  const way = useWay({...seller, locationNote: address}, house)
  const street = address ?? way?.spot?.label
  // Most addresses name the town themselves.
  const whole = street?.includes(area) ? [street] : [area, street]
  const isShutOut = !!useShutOut(sellerDid)
  const place = isShutOut ? [area] : whole
  return (
    <View style={[a.flex_1, atoms.bg]}>
      <ScrollBody testID="roomScroll" style={a.flex_1}>
        {isWhole && photos.length > 1 ? (
          <MediaPager media={photos} title={title} {...size} />
        ) : (
          <StayPhoto stay={stay} style={size} />
        )}
        <View style={[a.px_lg, a.pt_xl, a.pb_3xl, a.gap_2xl]}>
          <View style={a.gap_xs}>
            <Text
              emoji
              accessibilityRole="header"
              style={[a.text_2xl, a.font_bold, a.leading_snug, styles.title]}
            >
              {title}
            </Text>
            <View style={[row, a.align_center, a.gap_sm]}>
              <Text
                emoji
                style={[a.flex_shrink, a.text_md, a.leading_snug, atoms.text_contrast_medium]}
              >
                {inLine(house.name !== host.name && house.name, ...place)}
              </Text>
              <Rating value={rating} />
            </View>
          </View>
          <View style={a.gap_sm}>
            {factsOf(terms, i18n).map(fact => (
              <LineText key={fact}>{fact}</LineText>
            ))}
          </View>
          {about !== '' && <About text={about} />}
          <WhatIsThere stay={stay} />
          {isWhole && <ListingVoices serviceId={id} sellerDid={stay.sellerDid} />}
          <Host host={stay.host} superhost={stay.superhost} />
          {isWhole && <WriteRow sellerDid={sellerDid} onWrite={onClose} />}
        </View>
      </ScrollBody>
      <View style={[a.absolute, {top: Math.max(top, 12)}, atStart(12)]}>
        <GlassCircle label={t`Close`} testID="roomClose" onPress={onClose}>
          <Cross size="md" fill={atoms.text.color} />
        </GlassCircle>
      </View>
      {onTake && !isShutOut && (
        <Foot>
          <View style={[row, a.flex_wrap, a.align_center, {columnGap: 16, rowGap: 8}]}>
            <View style={[a.gap_2xs, styles.price]}>
              <Text style={[a.text_lg, a.font_semi_bold, a.leading_snug, a.tabular]}>
                {nightPrice(stay, i18n)}
              </Text>
              <PayNote paymentMode={terms.paymentMode} />
            </View>
            <Button
              label={takeWords}
              color="primary"
              size="large"
              style={a.flex_grow}
              onPress={onTake}
            >
              <ButtonText>{takeWords}</ButtonText>
            </Button>
          </View>
        </Foot>
      )}
    </View>
  )
}

function Host({host: {name, sub, avatar}, superhost}: Pick<Stay, 'host' | 'superhost'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  if (!name) return null
  return (
    <Part title={t`Your host`}>
      <View style={[row, a.align_center, a.gap_md]}>
        <UserAvatar size={44} avatar={avatar} name={name} />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {name}
          </Text>
          <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {superhost ? t`Guests love this host` : sub}
          </Text>
        </View>
      </View>
    </Part>
  )
}

const styles = StyleSheet.create({
  title: {letterSpacing: -0.5},
  // A price never breaks within a word: beside a long button it stands above it.
  price: {flexGrow: 1, flexShrink: 1, flexBasis: 128},
})
