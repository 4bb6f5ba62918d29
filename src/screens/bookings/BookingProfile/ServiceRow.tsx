import {useLingui} from '@lingui/react/macro'
import {memo} from 'react'
import {Pressable, View} from 'react-native'
import {servicePriceWords} from '@/components/bookings/service/words'
import {useReading} from '@/components/kit/reading'
import {RADIUS, SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {formatDuration} from '@/lib/bookings/durations'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

interface Props {
  service: Service
}

export const ServiceRow = memo(function ServiceRow({service}: Props) {
  const {t, i18n} = useLingui()
  const {listed, row} = useReading()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const {id, title, images, durationMinutes = 0} = service
  const {bookingUnit} = readServiceArchetype(service)
  const facts = [
    servicePriceWords(service, i18n, bookingUnit),
    bookingUnit === 'slot' && durationMinutes > 0 && formatDuration(durationMinutes, i18n),
  ]
    .filter(Boolean)
    .join(' · ')
  return (
    <Pressable
      role="button"
      accessibilityLabel={listed([title, facts])}
      accessibilityHint={t`Opens the service`}
      onPress={() => navigation.push('ServiceDetail', {serviceId: id})}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        {paddingVertical: SURFACE_ROW_PAD_Y},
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
