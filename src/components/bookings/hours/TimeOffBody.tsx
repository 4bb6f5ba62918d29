import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {DateException, ExceptionInput} from '@/lib/bookings/api/resources/hours'
import {ahead} from '@/lib/bookings/time-off'
import {announce} from '@/platform/accessibility'
import {DayOffRow} from './DayOffRow'
import {HoursFailed} from './HoursFailed'
import {useReadOnly} from './read-only'
import {TimeOffForm} from './TimeOffForm'
import type {Join} from './words'

interface TimeOffBodyProps {
  /** Whose they are: somebody's `resourceId`, or "store" for everybody's. */
  of: string
  /** Where they work. */
  timeZone: string
  exceptions: DateException[] | undefined
  isLoading: boolean
  isError: boolean
  onRetry: () => void
  /** `onAdded` is for when the server has them. Without it there is no form. */
  onAdd?: (input: ExceptionInput, onAdded: () => void) => Promise<void>
  /** What is written from then on is something else. */
  onCancel: () => void
  onDelete: (exceptionId: string) => void
  join: Join
}

/** Whole days that are taken out of the week's hours: those to come, and a form for more. */
export function TimeOffBody(props: TimeOffBodyProps) {
  const {of, timeZone, exceptions, isLoading, isError, onRetry, onAdd, onCancel, onDelete, join} =
    props
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {selfStart} = useReading()
  const readOnly = useReadOnly()
  const [isAdding, setAdding] = useState(false)
  if (isLoading) {
    return (
      <Surface>
        <Loading rows={1} subtitle />
      </Surface>
    )
  }
  if (isError) return <HoursFailed title={t`The days off could not be loaded`} onRetry={onRetry} />
  const next = ahead(exceptions ?? [])
  return (
    <View style={a.gap_md}>
      {next.length > 0 ? (
        <Surface>
          {next.map(exception => (
            <DayOffRow
              key={exception.id}
              exception={exception}
              join={join}
              timeZone={timeZone}
              onDelete={readOnly ? undefined : () => onDelete(exception.id)}
            />
          ))}
        </Surface>
      ) : (
        !isAdding && (
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {t`No days off are planned.`}
          </Text>
        )
      )}
      {onAdd && isAdding ? (
        <TimeOffForm
          of={of}
          timeZone={timeZone}
          onAdd={input =>
            onAdd(input, () => {
              setAdding(false)
              announce(t`Saved`)
            })
          }
          onCancel={() => {
            onCancel()
            setAdding(false)
          }}
        />
      ) : (
        onAdd &&
        !readOnly && (
          <Button
            label={t`Add days off`}
            color="secondary"
            size="small"
            style={selfStart}
            onPress={() => {
              setAdding(true)
              // The form takes this button's place, and its own says the same: a second press would close today.
              announce(t`First day`)
            }}
          >
            <ButtonIcon icon={Plus} position="left" />
            <ButtonText>{t`Add days off`}</ButtonText>
          </Button>
        )
      )}
    </View>
  )
}
