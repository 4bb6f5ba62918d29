import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {MIN_TAP} from '@/components/kit/tokens'
import * as Prompt from '@/components/Prompt'
import {Row} from '@/components/studio-kit/Row'
import {atoms as a, useTheme} from '@/components/theme'
import type {DateException} from '@/lib/bookings/api/resources/hours'
import {type Join, useFormatRange} from './words'

interface Props {
  exception: DateException
  join: Join
  /** By whose clocks these are whole days. */
  timeZone: string
  /** Without it the days can only be looked at. */
  onDelete?: () => void
}

/** Days off, why, and the way to take them back. */
export function DayOffRow({exception, join, timeZone, onDelete}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const control = Prompt.usePromptControl()
  const days = useFormatRange(join, timeZone)(exception.startsAt, exception.endsAt)
  return (
    <>
      <Row
        title={days}
        subtitle={exception.reason ?? undefined}
        subtitleLines="all"
        trailing={
          onDelete && (
            <Pressable
              role="button"
              accessibilityLabel={t`Remove ${days}`}
              accessibilityHint={t`Asks first`}
              onPress={() => control.open()}
              style={({pressed}) => [
                a.align_center,
                a.justify_center,
                {width: MIN_TAP, height: MIN_TAP, margin: -10},
                pressed && {opacity: 0.5},
              ]}
            >
              <Cross size="sm" fill={atoms.text_contrast_medium.color} />
            </Pressable>
          )
        }
      />
      {onDelete && (
        <Prompt.Basic
          control={control}
          title={t`Work on these days after all?`}
          description={t`${days}: the usual hours can be booked again.`}
          confirmButtonCta={t`Remove days off`}
          confirmButtonColor="negative"
          onConfirm={onDelete}
        />
      )}
    </>
  )
}
