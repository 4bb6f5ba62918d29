/*
 * Shows a courier a delivery that is still open, with its places and distance. Without a bid of
 * their own it asks for a price and minutes through OfferForm; once the request carries a bid,
 * that form gives way to a line repeating what was offered.
 */
import {useLingui} from '@lingui/react/macro'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {OpenDelivery} from '@/lib/rides/api/ride'
import {Card} from './Card'
import {Facts} from './Facts'
import {OfferForm} from './OfferForm'
import {TwoPlaces} from './TwoPlaces'

interface Props {
  request: OpenDelivery
  onOffer: (price: number, minutes: number) => Promise<void>
}

/** A meal that waits for somebody to bring it. */
export function DeliveryOffer({request, onOffer}: Props) {
  const {t, i18n} = useLingui()
  const {id, pickup, drop, currency, bid} = request
  // Worked out without a bid as well, with 0 in its place, but that 0 is not shown: the sentence
  // is drawn only where there is a bid.
  const price = moneyText(bid?.price ?? 0, currency ?? '', i18n.locale).shown
  const minutes = i18n.number(bid?.eta_min ?? 0)
  return (
    <Card testID={`delivery-${id}`}>
      <Facts title={t`A meal to bring`} from={pickup} to={drop} />
      <TwoPlaces pickup={pickup} drop={drop} />
      {bid ? (
        <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {t`You offered ${price}, there in ${minutes} min`}
        </Text>
      ) : (
        <OfferForm testID="deliveryOffer" id={id} currency={currency} onOffer={onOffer} />
      )}
    </Card>
  )
}
