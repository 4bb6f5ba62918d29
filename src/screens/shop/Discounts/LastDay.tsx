import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Calendar} from '@/components/bookings/pick-time/Calendar'
import {Calendar_Stroke2_Corner0_Rounded as CalendarIcon} from '@/components/icons/Calendar'
import {useReading} from '@/components/kit/reading'
import {SHEET} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {ymdInTz} from '@/lib/bookings/calendar'
import {dateFromKey, shiftKey} from '@/lib/days'
import {DISCOUNT_DAYS_AHEAD} from '@/lib/shop/limits'
import {LONG_DATE} from '@/lib/strings/dates'
import {useTickEveryMinute} from '@/state/device/tick'

interface Props {
  /** A day's key, or an empty text for a code without an end. */
  day: string
  /** Where the shop is. */
  timeZone: string
  onChange: (day: string) => void
}

/** The last day of a code: a line that folds out a calendar. */
export function LastDay({day, timeZone, onChange}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {listed, row, alignStart} = useReading()
  const [isOpen, setOpen] = useState(false)
  // Where it is tomorrow already, a code until today would have ended.
  const today = ymdInTz(new Date(useTickEveryMinute()).toISOString(), timeZone)
  const shown = day ? i18n.date(dateFromKey(day), LONG_DATE) : t`No end`
  return (
    <View>
      <Pressable
        testID="discountLastDay"
        role="button"
        accessibilityLabel={listed([t`Last day`, shown])}
        accessibilityHint={t`Shows a calendar`}
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_md,
          {minHeight: SHEET.ROW_H},
          pressed && {opacity: 0.6},
        ]}
      >
        <CalendarIcon size="md" fill={atoms.text.color} />
        <Text style={[a.flex_1, a.text_md, a.font_medium]}>{t`Last day`}</Text>
        <Text style={[a.text_md, atoms.text_contrast_medium]}>{shown}</Text>
      </Pressable>
      {isOpen && (
        <View style={[a.gap_sm, a.pb_md]}>
          <Calendar
            first={today}
            last={shiftKey(today, DISCOUNT_DAYS_AHEAD)}
            from={day >= today ? day : undefined}
            onPick={picked => {
              onChange(picked)
              setOpen(false)
            }}
          />
          {!!day && (
            <View style={alignStart}>
              <Button
                label={t`No last day`}
                size="small"
                color="secondary"
                onPress={() => {
                  onChange('')
                  setOpen(false)
                }}
              >
                <ButtonText>{t`No last day`}</ButtonText>
              </Button>
            </View>
          )}
        </View>
      )}
    </View>
  )
}
