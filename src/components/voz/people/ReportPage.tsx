/*
 * Lists the reasons for a report and sends it as soon as one is tapped, without asking again.
 * Success shows a toast and ends the sheet through `onDone`. Failure shows the error and leaves
 * the page standing, so that a reason can be tapped again.
 */
import {useLingui as useTexts} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useReading} from '@/components/kit/reading'
import {SheetGroup, SheetHead, SheetNoteText, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {GAMES_REPORT_REASONS, type GamesReportReason} from '@/lib/games/report-reasons'
import {isolated} from '@/lib/strings/text'
import {reasonWords} from '@/lib/voz/people/reasons'
import {sayName} from '@/lib/voz/table/say-name'
import {useGamesReportMutation} from '@/state/games/queries/reports'
import type {VozPersonTarget} from '@/state/voz/profile-target'

interface Props {
  person: VozPersonTarget
  /** The reasons stand in two columns. */
  isWide: boolean
  onDone: () => void
}

/** One tap on a reason sends the report. */
export function ReportPage({person, isWide, onDone}: Props) {
  const {t} = useLingui()
  // Handed to `reasonWords`, which needs a translator as an argument; the macro's `t` serves the
  // texts written out here.
  const {_} = useTexts()
  const {row} = useReading()
  // One guard serves all the rows, so a report under way disables each reason and not just the one
  // that was tapped.
  const {isBusy, once} = useOnce({rests: 600})
  const {mutateAsync: sendReport} = useGamesReportMutation()
  const who = isolated(sayName(person.name))
  // Rounded up, so the first column takes the odd one: seven reasons would stand as four and
  // three.
  const half = Math.ceil(GAMES_REPORT_REASONS.length / 2)
  const columns = isWide
    ? [GAMES_REPORT_REASONS.slice(0, half), GAMES_REPORT_REASONS.slice(half)]
    : [GAMES_REPORT_REASONS]

  const send = async (reason: GamesReportReason) => {
    const {did, at} = person
    try {
      // The game falls back to 'sig' when no table names one, and `code` goes along only for
      // somebody at a table.
      await sendReport({did, reason, game: at?.game ?? 'sig', ...(at && {code: at.code})})
    } catch (error) {
      // The return skips the thanks and `onDone`; the error goes no further than this toast.
      return Toast.showError(error, t`Your report could not be sent. Please try again.`)
    }
    Toast.show(t`Thank you. We will look into it.`, {type: 'success'})
    onDone()
  }
  return (
    <SheetScroll fit>
      <SheetHead title={t`Report ${who}`} />
      <SheetNoteText>{t`What happened? They won’t learn who reported them.`}</SheetNoteText>
      <View style={[row, a.align_start]}>
        {columns.map(reasons => (
          <View key={reasons[0]} style={styles.column}>
            <SheetGroup>
              {reasons.map(reason => (
                <SheetRow
                  key={reason}
                  testID={`sigReport-${reason}`}
                  label={reasonWords(reason, _) ?? reason}
                  hint={t`Sends the report`}
                  chevron={false}
                  disabled={isBusy}
                  onPress={() => once(() => send(reason))}
                />
              ))}
            </SheetGroup>
          </View>
        ))}
      </View>
    </SheetScroll>
  )
}

const styles = StyleSheet.create({column: {flex: 1, minWidth: 0}})
