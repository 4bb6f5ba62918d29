/*
 * Draws a service as a pressable row: picture, title, and one line of facts with its price and,
 * for some services, its duration. The booking unit read from the service is used to word the
 * price and decides whether a duration may appear. The same facts go into the accessibility label,
 * so what is seen and what is read aloud agree. A press pushes ServiceDetail with the service's
 * id.
 */
import {useLingui} from '@lingui/react/macro'
import {memo} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {TilePicture} from '@/components/trade/commerce-tiles/TilePicture'
import {servicePriceWords} from '@/components/trade/service/words'
import {readServiceArchetype} from '@/lib/api/mirvak/bookings/archetype'
import type {Service} from '@/lib/api/mirvak/services/record'
import {formatDuration} from '@/lib/durations'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

interface Props {
  service: Service
  isFirst: boolean
}

export const ServiceRow = memo(function ServiceRow({service, isFirst}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  // A service without a duration counts as 0 minutes, which the test below leaves out.
  const {id, title, images, durationMinutes = 0} = service
  const {bookingUnit} = readServiceArchetype(service)
  // A part that does not apply is dropped before the join, so no lone ' · ' remains. A 'slot' of
  // 45 minutes gives price · duration; with 0 minutes, or another unit, the price stands by
  // itself.
  const facts = [
    servicePriceWords(service, i18n, bookingUnit),
    bookingUnit === 'slot' && durationMinutes > 0 && formatDuration(durationMinutes, i18n),
  ]
    .filter(Boolean)
    .join(' · ')
  return (
    <Pressable
      role="button"
      accessibilityLabel={`${title}, ${facts}`}
      accessibilityHint={t`Opens the service`}
      onPress={() => navigation.push('ServiceDetail', {serviceId: id})}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.py_md,
        !isFirst && [atoms.border_contrast_low, {borderTopWidth: StyleSheet.hairlineWidth}],
        pressed && {opacity: 0.6},
      ]}
    >
      <TilePicture
        uri={images[0]}
        mark={22}
        style={{width: 56, height: 56, borderRadius: RADIUS.thumb}}
      />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[a.text_md, a.font_medium, a.leading_snug]}>
          {title}
        </Text>
        <Text
          numberOfLines={1}
          style={[a.text_sm, a.tabular, a.leading_snug, atoms.text_contrast_medium]}
        >
          {facts}
        </Text>
      </View>
    </Pressable>
  )
})
