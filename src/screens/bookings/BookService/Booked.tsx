import type {I18n} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {stayHours} from '@/components/bookings/service/words'
import {Calendar_Stroke2_Corner0_Rounded as CalendarMark} from '@/components/icons/Calendar'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import * as Layout from '@/components/Layout'
import {Foot} from '@/components/orders/checkout/Foot'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {Service} from '@/lib/bookings/api/services/record'
import {bookedZone} from '@/lib/bookings/booked-zone'
import {serviceModeWord} from '@/lib/bookings/place'
import {dayAndTime, formatBookingDay, formatBookingTime} from '@/lib/bookings/when'
import {dateFromKey} from '@/lib/days'
import {stayFromService} from '@/lib/stays/stay'
import {inReadingOrder} from '@/lib/strings/reading-order'
import type {BookingConfirmation} from '@/state/bookings/confirmation'
import {useOfferPushSoon} from '@/state/notifications/push/usePushPrePrompt'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useMeetingPlace} from '@/state/shop/house'

interface Props {
  confirmation: BookingConfirmation
  service: Service
}

/** The end of a booking: when, where, and whether the seller still has to say yes. */
export function Booked({confirmation, service}: Props) {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const {bookingId, title, email, pending, unit} = confirmation
  const offered = useMeetingPlace(service)
  const meeting = confirmation.place ?? offered
  const place = serviceModeWord(service.serviceMode, i18n)
  const isVisit = service.serviceMode === 'at_customer'
  useOfferPushSoon(true, 'purchases')
  return (
    <>
      <Layout.Content style={a.flex_1} contentContainerStyle={[a.px_lg, a.gap_2xl]}>
        <View accessibilityLiveRegion="polite" style={[a.align_center, a.gap_sm, {paddingTop: 40}]}>
          <Check width={56} fill={pending ? atoms.text_contrast_medium.color : success} />
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
            {pending
              ? t`Your request is on its way`
              : t({message: 'Booked', context: 'Said when it is done'})}
          </Text>
          {(pending || (service.serviceMode ?? 'in_person') === 'in_person') && (
            <Text style={[a.text_md, a.text_center, a.leading_snug, atoms.text_contrast_medium]}>
              {pending
                ? t`The time is kept for you. The seller still has to confirm.`
                : t`See you there.`}
            </Text>
          )}
        </View>
        <Surface footnote={email && t`The details go to ${email}.`}>
          <Row
            icon={CalendarMark}
            title={title || t`Booking`}
            titleLines={3}
            subtitle={whenWords(confirmation, i18n)}
            subtitleLines="all"
          />
          {unit === 'night' && (
            <Row icon={Clock} title={stayHours(stayFromService(service), i18n)} titleLines={4} />
          )}
          <Row
            icon={Pin}
            title={meeting || place}
            titleLines={3}
            // It can be somebody else’s home.
            subtitle={meeting && unit !== 'night' && !isVisit ? place : undefined}
          />
        </Surface>
      </Layout.Content>
      <Foot>
        <Button
          label={t`Your booking`}
          color="primary"
          size="large"
          // Back from there leads to the service: it may be cancelled by then.
          onPress={() => navigation.replace('MyBookingDetail', {bookingId})}
        >
          <ButtonText>{t`Your booking`}</ButtonText>
        </Button>
      </Foot>
    </>
  )
}

function whenWords(
  {unit, startsAtIso, dateFrom, dateTo, timezone}: BookingConfirmation,
  i18n: I18n,
): string {
  const {locale} = i18n
  const dayOf = (key: string) => formatBookingDay(dateFromKey(key).toISOString(), locale)
  if (unit !== 'slot' && dateFrom && dateTo) {
    return dateFrom === dateTo
      ? dayOf(dateFrom)
      : inReadingOrder(`${dayOf(dateFrom)} – ${dayOf(dateTo)}`)
  }
  const booked = {startsAt: startsAtIso, timezone, bookingUnit: unit}
  const {timeZone, zoneNote} = bookedZone(booked, i18n)
  const day = formatBookingDay(startsAtIso, locale, timeZone)
  const time = formatBookingTime(startsAtIso, locale, timeZone)
  return [dayAndTime(day, time, locale), zoneNote].filter(Boolean).join(' · ')
}
