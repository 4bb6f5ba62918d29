import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {openDays} from '@/lib/bookings/when'
import {dateFromKey} from '@/lib/days'
import {readTimeZone} from '@/platform/locales'
import {useWeeklyAvailabilityQuery} from '@/state/bookings/queries/services/availability'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

const LONG = {weekday: 'long', day: 'numeric', month: 'long'} as const

/** The next days on which a service is open; each begins a new booking. */
export function BookAgain({serviceId}: {serviceId: string}) {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const {atoms, palette} = useTheme()
  const {data: weekly} = useWeeklyAvailabilityQuery({serviceId, tz: readTimeZone()})
  // Days that turn out to be closed would go away under a finger.
  const days = weekly ? openDays(weekly) : []
  if (weekly && !days.length) return null
  return (
    <View style={a.gap_sm}>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold, a.px_xl]}>
        {t`Book again`}
      </Text>
      <DraggableScrollView contentContainerStyle={[a.px_lg, a.gap_sm, {minHeight: CHIP.height}]}>
        {days.map(day => {
          const date = dateFromKey(day)
          return (
            <Pressable
              key={day}
              role="button"
              accessibilityLabel={i18n.date(date, LONG)}
              accessibilityHint={t`Shows the free times of this day`}
              onPress={() => navigation.navigate('BookService', {serviceId, date: day})}
              style={({pressed}) => [
                a.align_center,
                a.justify_center,
                atoms.bg_contrast_25,
                CHIP,
                pressed && {opacity: 0.6},
              ]}
            >
              <Text style={[a.text_xs, a.font_medium, atoms.text_contrast_medium]}>
                {i18n.date(date, {weekday: 'short'})}
              </Text>
              <Text style={[a.text_md, a.font_semi_bold, a.tabular, {color: palette.primary_600}]}>
                {i18n.date(date, {day: 'numeric', month: 'short'})}
              </Text>
            </Pressable>
          )
        })}
      </DraggableScrollView>
    </View>
  )
}

const CHIP = {
  minWidth: 72,
  height: MIN_TAP + 12,
  paddingHorizontal: 12,
  borderRadius: RADIUS.thumb,
}
