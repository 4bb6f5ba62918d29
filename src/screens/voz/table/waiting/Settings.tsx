/*
 * Shows the rules of a table in one of two forms, chosen by whether `onChange` is given: a single
 * line to read, or controls to change them. It keeps no state of its own. A choice goes out as a
 * patch, and the controls show it once `table` comes back changed.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {HolesChoice, PiecesChoice} from '@/components/voz/kit/board-choices'
import {Segments} from '@/components/voz/kit/Segments'
import {S, SFONT} from '@/lib/voz/look/look'
import {sigStartNote, sigStartWord} from '@/lib/voz/screen/starts'
import type {SigOnlineTable} from '@/lib/voz/table/record'
import {PIECE_WORDS} from '@/lib/voz/words/pieces'
import {holesWords} from '@/lib/voz/words/rules'
import type {VozLayout} from '@/state/voz/online/useSigTable'

interface Props {
  table: SigOnlineTable
  /** Only the owner of a private table changes it. */
  onChange: ((patch: VozLayout) => void) | undefined
}

/** What is played at this table. */
export function TableSettings({table, onChange}: Props) {
  const {t, i18n} = useLingui()
  const {row, inLine, textStart} = useReading()
  const {rules, pieces = 'twigs'} = table
  // Either flag counts as an open start: with `openStart` false and `sharib` true the control
  // still shows "open".
  const start = rules.openStart || rules.sharib ? 'open' : 'closed'
  const isV2 = rules.edition === 2
  if (!onChange) {
    return (
      <Text testID="sigTableRules" style={[textStart, styles.line]}>
        {inLine(
          i18n._(holesWords(rules.holes)),
          sigStartWord(start === 'open', isV2, i18n),
          i18n._(PIECE_WORDS[pieces]),
        )}
      </Text>
    )
  }
  // A patch names just the setting that was touched, for example `{rules: {openStart: true}}` for
  // "open". Whoever receives it must merge it into the present rules and not replace them. The
  // note fills a whole row by its `flexBasis`, so it wraps below the choices.
  return (
    <View style={[row, styles.groups]}>
      <HolesChoice chosen={rules.holes} onChoose={holes => onChange({rules: {holes}})} />
      <Segments
        testID="sigStart"
        label={t`How the match begins`}
        choices={(['closed', 'open'] as const).map(key => ({
          key,
          name: sigStartWord(key === 'open', isV2, i18n),
        }))}
        chosen={start}
        onChoose={key => onChange({rules: {openStart: key === 'open'}})}
      />
      <PiecesChoice chosen={pieces} onChoose={kind => onChange({pieces: kind})} />
      <Text testID="sigStartNote" style={[textStart, styles.note]}>
        {sigStartNote(table, i18n._.bind(i18n))}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: {color: S.textSoft, fontSize: SFONT.mid},
  groups: {flexWrap: 'wrap', gap: 8},
  note: {flexBasis: '100%', color: S.textSoft, fontSize: SFONT.small},
})
