import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {Pressable, StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {AgreedLines} from '@/components/orders/Agreed'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'
import {agreedOf} from '@/lib/orders/agreed'
import {useConfirmBooking} from '@/state/bookings/useConfirmBooking'
import {customerOf, paidOf, whenOf} from './details'
import {MetaLine} from './MetaLine'
import {isOpenStatus, presentStatus} from './status'

interface Props {
  booking: Booking
  showDate: boolean
  /** Opens what else can be done with it. Without it the reader may only look on. */
  onMore?: (booking: Booking) => void
}

/** Who comes, when, and for what; for whoever serves them. */
export function BookingRow({booking, showDate, onMore}: Props) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const {listed, row, textStart, paddingEnd} = useReading()
  const navigation = useNavigation()
  const {id, orderId = '', serviceTitle, status} = booking
  const {label, badge} = presentStatus(status, theme, t)
  const when = whenOf(booking, showDate, i18n)
  const customer = customerOf(booking, i18n)
  const title = serviceTitle ?? ''
  const hasMore = onMore && isOpenStatus(status)
  return (
    <View testID={`booking-${id}`} style={[styles.row, theme.atoms.border_contrast_low]}>
      <Pressable
        role="button"
        accessibilityLabel={listed([when, customer, title, label])}
        accessibilityHint={t`Opens the booking`}
        onPress={() => navigation.navigate('SaleDetail', {orderId, bookingId: id})}
        style={({pressed}) => [a.px_lg, a.py_md, a.gap_xs, pressed && {opacity: 0.6}]}
      >
        <View style={[row, a.align_center, a.gap_sm, hasMore && paddingEnd(MIN_TAP - 12)]}>
          <Text
            style={[a.flex_1, a.text_sm, a.tabular, textStart, theme.atoms.text_contrast_medium]}
          >
            {when}
          </Text>
          <View style={[a.rounded_full, a.px_sm, {backgroundColor: badge.bg, paddingVertical: 3}]}>
            <Text numberOfLines={1} style={[a.text_xs, a.font_semi_bold, {color: badge.color}]}>
              {label}
            </Text>
          </View>
        </View>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, textStart]}>
          {customer}
        </Text>
        {!!title && (
          <Text emoji numberOfLines={1} style={[a.text_sm, textStart]}>
            {title}
          </Text>
        )}
        <Details booking={booking} isInList={showDate} />
      </Pressable>
      {hasMore && <More customer={customer} onPress={() => onMore(booking)} />}
      {hasMore && status === 'pending_confirmation' && (
        <Confirm key={id} id={id} customer={customer} />
      )}
    </View>
  )
}

/** Of an address or a note in a list. Where one booking stands by itself, all of it can be read. */
const MOST_LINES = 3

function Details({booking, isInList}: {booking: Booking; isInList: boolean}) {
  const {t, i18n} = useLingui()
  const paid = paidOf(booking, i18n)
  const agreed = agreedOf(booking, i18n)
  if (!agreed.length && !paid) return null
  return (
    <View style={[a.gap_2xs, a.pt_2xs]}>
      <AgreedLines agreed={agreed} mostLines={isInList ? MOST_LINES : undefined} />
      {!!paid && <MetaLine label={t`Paid`} value={paid} />}
    </View>
  )
}

function More({customer, onPress}: {customer: string; onPress: () => void}) {
  const {t} = useLingui()
  const {atEnd} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Pressable
      role="button"
      accessibilityLabel={t`More about ${customer}’s booking`}
      onPress={onPress}
      style={({pressed}) => [styles.more, atEnd(2), pressed && {opacity: 0.6}]}
    >
      <Dots size="md" fill={text_contrast_medium.color} />
    </Pressable>
  )
}

function Confirm({id, customer}: {id: string; customer: string}) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {isBusy, isWaiting, confirm} = useConfirmBooking(id)
  return (
    <Button
      label={isWaiting ? t`Waiting for the network` : t`Confirm ${customer}’s booking`}
      color={isWaiting ? 'secondary' : 'primary'}
      size="small"
      disabled={isBusy}
      onPress={confirm}
      style={[a.mx_lg, a.mb_md, selfStart]}
    >
      <ButtonText>{isWaiting ? t`Waiting for the network` : t`Confirm the booking`}</ButtonText>
    </Button>
  )
}

const styles = StyleSheet.create({
  row: {borderBottomWidth: StyleSheet.hairlineWidth},
  more: {
    position: 'absolute',
    top: 0,
    width: MIN_TAP,
    height: MIN_TAP,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
