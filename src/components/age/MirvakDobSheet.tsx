/*
 * Asks for a date of birth on behalf of a waiting request, and answers it with 'saved' or
 * 'not-now'. `DateField` hands over a date or undefined, which decides whether `save` can run; a
 * stored date and a closed sheet both end in `leave`. A failed save keeps the sheet open with its
 * error, so that one can try again.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {
  MirvakSheet,
  SHEET,
  SheetButton,
  SheetHead,
  SheetNoteText,
  SheetScroll,
} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors} from '@/components/theme'
import {useCleanError} from '@/lib/errors/texts'
import {getAge, LONG_DATE} from '@/lib/strings/dates'
import {
  answerMirvakDob,
  type MirvakDobAnswer,
  type MirvakDobAsk,
  markMirvakDobGiven,
  readMirvakDob,
} from '@/state/age/dob-gate'
import {useGiveDateOfBirth} from '@/state/age/useGiveDateOfBirth'
import {DateField} from './DateField'

/** The sheet slides away before whoever waits for the answer goes on. */
const LEAVING_MS = 250

export default function MirvakDobSheet({ask}: {ask: MirvakDobAsk}) {
  const {t, i18n} = useLingui()
  const {danger} = useStatusColors()
  const cleanError = useCleanError()
  const [date, setDate] = useState<string>()
  // Kept here, apart from `ask`, so that the sheet can close while the request is still
  // unanswered.
  const [open, setOpen] = useState(true)
  const {mutateAsync: give, isPending, error} = useGiveDateOfBirth()

  const leave = (answer: MirvakDobAnswer) => {
    setOpen(false)
    setTimeout(() => {
      // Another request may have taken this one's place during the 250 ms; the answer must not go
      // to that one.
      if (readMirvakDob()?.id === ask.id) answerMirvakDob(answer)
    }, LEAVING_MS)
  }
  const save = () => {
    // Also stops a second tap that comes while the first save is still running.
    if (!date || isPending) return
    // The sheet draws the error, and "Not now" has given it up.
    void give({did: ask.did, birthDate: new Date(date)}).then(
      isAccepted => {
        // Whether it was accepted decides only about the mark; the request is answered with
        // 'saved' either way.
        if (isAccepted) markMirvakDobGiven(ask.did)
        leave('saved')
      },
      () => undefined,
    )
  }

  const {clean, raw} = cleanError(error)
  const failure = error ? clean || raw : undefined
  useAnnounced(failure)
  // A plain "YYYY-MM-DD" is read as midnight in UTC. Shown in local time, 2000-03-15 would become
  // 14 March anywhere west of Greenwich.
  const day = date && i18n.date(date, {...LONG_DATE, timeZone: 'UTC'})
  // The 0 is never shown: without a date, `reading` stays undefined.
  const years = date ? getAge(new Date(date)) : 0
  const reading = day && t`${day} · ${plural(years, {one: '# year old', other: '# years old'})}`
  return (
    <MirvakSheet
      open={open}
      onClose={() => leave('not-now')}
      label={t`Date of birth`}
      testID="mirvakDobSheet"
    >
      <SheetScroll fit>
        <SheetHead title={t`Date of birth`} />
        <SheetNoteText>
          {t`Only adults can open a shop. Tell us when you were born, and we’ll carry on where you left off. Nobody else sees it.`}
        </SheetNoteText>
        <View style={styles.body}>
          <DateField label={t`When were you born?`} note={reading} onChangeDate={setDate} />
          {failure && (
            <Text accessibilityRole="alert" style={[a.text_sm, {color: danger}]}>
              {failure}
            </Text>
          )}
        </View>
        <SheetButton
          tone="strong"
          testID="mirvakDobSave"
          label={isPending ? t`Saving…` : t`Save and continue`}
          disabled={!date || isPending}
          onPress={save}
        />
      </SheetScroll>
    </MirvakSheet>
  )
}

const styles = StyleSheet.create({
  body: {paddingHorizontal: SHEET.SIDE, paddingVertical: 16, gap: 8},
})
