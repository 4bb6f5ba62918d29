import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText} from '@/components/Button/Button'
import {usePayWords, useTermsOf} from '@/components/bookings/service/deposit'
import {PayNote} from '@/components/bookings/service/PayNote'
import {useReading} from '@/components/kit/reading'
import {AskForMoney} from '@/components/money/AskForMoney'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import {paidTimeWords} from '@/lib/money/payment-words'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {stayOf} from '@/lib/quotes/offer'
import {isAcceptedUnbooked} from '@/lib/quotes/quotes'
import type {PaidHold} from '@/state/bookings/paid-holds'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useOpenChat} from '@/state/messages/useOpenChat'
import type {LostTime} from '@/state/quotes/useAccept'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

export interface StepsProps {
  request: QuoteRequest
  /** A time for it is paid and not booked yet. */
  paid?: PaidHold
  /** Its time can't be had any more. */
  lost?: LostTime
  /** Something is under way: a second step would cross it. */
  isBusy: boolean
  onAccept: (request: QuoteRequest) => void
  onDecline: (request: QuoteRequest) => void
  onWithdraw: (request: QuoteRequest) => void
}

/** The money was asked for already, and the price can be accepted once more. */
export function PaidInVain({request, paid}: {request: QuoteRequest; paid: PaidHold}) {
  const {t} = useLingui()
  return (
    <View style={a.gap_md}>
      <Text style={[a.text_md, a.leading_snug]}>{t(paidTimeWords(paid))}</Text>
      <AskForMoney holdId={paid.holdId} title={request.serviceTitle ?? ''} isAgain />
    </View>
  )
}

/** What can be done with a request as it stands. */
export function Steps(props: StepsProps) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {request, paid, isBusy, onAccept, onWithdraw} = props
  const {status, bookingId} = request
  if (bookingId) {
    return (
      <Button
        label={t`Your booking`}
        color="secondary"
        size="large"
        onPress={() => navigation.navigate('MyBookingDetail', {bookingId})}
      >
        <ButtonText>{t`Your booking`}</ButtonText>
      </Button>
    )
  }
  if (paid) {
    return (
      <View style={a.gap_md}>
        <Text accessibilityLiveRegion="polite" style={[a.text_md, a.leading_snug]}>
          {t(paidTimeWords(paid))}
        </Text>
        {paid.isRefused ? (
          <AskForMoney holdId={paid.holdId} title={request.serviceTitle ?? ''} />
        ) : (
          <Button
            label={t`Finish the booking`}
            color="primary"
            size="large"
            disabled={isBusy}
            onPress={() => onAccept(request)}
          >
            <ButtonText>{t`Finish the booking`}</ButtonText>
          </Button>
        )}
      </View>
    )
  }
  if (status === 'quoted' || isAcceptedUnbooked(request)) {
    return props.lost ? <AnotherTime {...props} lost={props.lost} /> : <Offer {...props} />
  }
  // The seller can name another price.
  if (status === 'expired' || status === 'declined') return <ToSeller did={request.sellerDid} />
  return status === 'requested' ? (
    <View style={a.gap_md}>
      <Waiting isBusy={isBusy} onWithdraw={() => onWithdraw(request)} />
      <ToSeller did={request.sellerDid} />
    </View>
  ) : null
}

interface ChoiceProps {
  /** What a screen reader says of the first button. */
  label: string
  words: string
  isBusy: boolean
  onPress: () => void
  /** What was accepted can't be declined any more. */
  onDecline?: () => void
}

/** The way on, and the no beside it. */
function Choice({label, words, isBusy, onPress, onDecline}: ChoiceProps) {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      <Button
        label={label}
        color="primary"
        size="large"
        disabled={isBusy}
        onPress={onPress}
        style={[a.flex_grow, a.flex_shrink]}
      >
        <ButtonText>{words}</ButtonText>
      </Button>
      {onDecline && (
        <Button
          label={t`Decline`}
          color="secondary"
          size="large"
          disabled={isBusy}
          onPress={onDecline}
          style={a.flex_grow}
        >
          <ButtonText>{t`Decline`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

/** The seller's price, to be accepted or, once it is, to be paid: a part of it where that is due now. */
function Offer({request, isBusy, onAccept, onDecline}: StepsProps) {
  const {t} = useLingui()
  const {listed} = useReading()
  const {quote, serviceId} = request
  const service = useTermsOf(useServiceQuery(serviceId).data)
  const {amountCents = 0, currency} = quote ?? {}
  // As long as nobody knows whether a part will do, no sum is named.
  const price = quote && service ? money(amountCents / 100, currency) : undefined
  const deposit = usePayWords()({...service, currency}, amountCents / 100)
  const isAccepted = isAcceptedUnbooked(request)
  const pay = price ? t`Pay ${price}` : t`Pay`
  const accept = price ? t`Accept ${price}` : t`Accept`
  const words = deposit ?? (isAccepted ? pay : accept)
  return (
    <View style={a.gap_sm}>
      <Choice
        label={deposit && !isAccepted ? listed([accept, deposit]) : words}
        words={words}
        isBusy={isBusy}
        onPress={() => onAccept(request)}
        onDecline={isAccepted ? undefined : () => onDecline(request)}
      />
      {deposit && <PayNote paymentMode="deposit" />}
      <ToSeller did={request.sellerDid} />
    </View>
  )
}

/** The price stands, and its time doesn't: the seller proposes another one. The days of a stay are the guest's to choose. */
function AnotherTime({request, lost, isBusy, onDecline}: StepsProps & {lost: LostTime}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {sellerDid, serviceId, serviceTitle} = request
  const title = serviceTitle || t`Service`
  const chat = useOpenChat(sellerDid, undefined, t`Is there another time for “${title}”?`)
  const isStay = stayOf(request) !== undefined
  const isAccepted = isAcceptedUnbooked(request)
  const label = isStay ? t`Choose other days` : t`Ask for another time`
  const words = {
    taken: isStay ? t`These days are taken.` : t`This time is taken.`,
    passed: t`This time has passed.`,
  }
  return (
    <View style={a.gap_md}>
      <Text accessibilityLiveRegion="polite" style={[a.text_md, a.leading_snug]}>
        {words[lost]}
      </Text>
      <Choice
        label={label}
        words={label}
        isBusy={isBusy || chat.isBusy}
        // No seller changes the days of a stay, or what was accepted.
        onPress={() =>
          isStay || isAccepted ? navigation.navigate('BookService', {serviceId}) : chat.openChat()
        }
        onDecline={isAccepted ? undefined : () => onDecline(request)}
      />
    </View>
  )
}

function Waiting({isBusy, onWithdraw}: {isBusy: boolean; onWithdraw: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const ask = () =>
    Alert.alert(
      t`Withdraw this request?`,
      t`The seller can’t answer it any more, and no longer sees your address.`,
      [
        {text: t`Keep it`, style: 'cancel'},
        {text: t`Withdraw`, style: 'destructive', onPress: onWithdraw},
      ],
    )
  return (
    <View style={[row, a.align_center, a.gap_md]}>
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`The seller has not answered yet.`}
      </Text>
      <Button label={t`Withdraw`} color="secondary" size="small" disabled={isBusy} onPress={ask}>
        <ButtonText>{t`Withdraw`}</ButtonText>
      </Button>
    </View>
  )
}

function ToSeller({did}: {did: string}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {isBusy, openChat} = useOpenChat(did)
  const label = t`Write to the seller`
  return (
    <View style={row}>
      <Button label={label} color="secondary" size="small" disabled={isBusy} onPress={openChat}>
        <ButtonText>{label}</ButtonText>
      </Button>
    </View>
  )
}
