import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useTermsOf} from '@/components/bookings/service/deposit'
import {FormatIcon} from '@/components/bookings/service/FormatIcon'
import {termsOf} from '@/components/bookings/service/facts'
import {InfoRow} from '@/components/bookings/service/InfoRow'
import {servicePriceWords, stayHours} from '@/components/bookings/service/words'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isByQuoteOnly, type ServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {formatDuration} from '@/lib/bookings/durations'
import {serviceModeWord} from '@/lib/bookings/place'
import {stayFromService} from '@/lib/stays/stay'
import {useMeetingPlace} from '@/state/shop/house'

interface Props {
  service: Service
  archetype: ServiceArchetype
}

/** What is about to be booked. */
export function Summary({service, archetype}: Props) {
  const {i18n} = useLingui()
  const {row, inLine} = useReading()
  const {atoms} = useTheme()
  const {title, images, durationMinutes = 0} = service
  const {serviceMode, bookingUnit} = archetype
  const isInPerson = serviceMode === 'in_person'
  const place = useMeetingPlace(service)
  const terms = useTermsOf(service)
  // Some come here without having been on the page that tells it.
  const takesMoney = terms.paymentMode !== 'on_arrival' || !!terms.noShowFeeCents
  const costs = !isByQuoteOnly(service) && takesMoney ? termsOf(terms) : []
  const facts = [
    bookingUnit === 'slot' && durationMinutes > 0 && formatDuration(durationMinutes, i18n),
    (isInPerson && place) || serviceModeWord(serviceMode, i18n),
  ]
  return (
    <View style={[row, a.gap_md, a.align_center]}>
      <TilePicture
        uri={images[0]}
        mark={28}
        style={{width: 84, height: 84, borderRadius: RADIUS.thumb}}
      />
      <View style={[a.flex_1, a.gap_xs]}>
        <Text emoji numberOfLines={2} style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
        <Text style={[a.text_md, a.font_semi_bold, a.tabular, a.leading_snug]}>
          {servicePriceWords(service, i18n, bookingUnit)}
        </Text>
        <InfoRow icon={<FormatIcon mode={serviceMode} />} label={inLine(...facts)} lines={4} />
        {bookingUnit === 'night' && (
          <InfoRow
            icon={<Clock width={16} fill={atoms.text_contrast_medium.color} />}
            label={stayHours(stayFromService(service), i18n)}
            lines={3}
          />
        )}
        {costs.length > 0 && (
          <InfoRow
            icon={<Shield width={16} fill={atoms.text_contrast_medium.color} />}
            label={costs.map(one => i18n._(one)).join(' · ')}
            lines={4}
          />
        )}
      </View>
    </View>
  )
}
