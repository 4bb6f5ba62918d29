import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {Segments} from '@/components/voz/kit/Segments'
import {SIG_BOARD_SIZES} from '@/lib/voz/engine/protocol'
import {S, SFONT} from '@/lib/voz/look/look'
import {sigStartNote, sigStartWord} from '@/lib/voz/screen/starts'
import type {SigPieces} from '@/lib/voz/seats/table'
import type {SigOnlineTable} from '@/lib/voz/table/record'
import {PIECE_WORDS} from '@/lib/voz/words/pieces'
import {holesWords} from '@/lib/voz/words/rules'
import type {VozLayout} from '@/state/voz/online/useSigTable'

const KINDS = Object.keys(PIECE_WORDS) as SigPieces[]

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
  return (
    <View style={[row, styles.groups]}>
      <Segments
        testID="sigHoles"
        label={t`Holes in a row`}
        choices={SIG_BOARD_SIZES.map(key => ({key, name: i18n.number(key)}))}
        chosen={rules.holes}
        onChoose={holes => onChange({rules: {holes}})}
      />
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
      <Segments
        testID="sigPieces"
        label={t({message: 'Pieces', context: 'Of a board game'})}
        choices={KINDS.map(key => ({key, name: i18n._(PIECE_WORDS[key])}))}
        chosen={pieces}
        onChoose={kind => onChange({pieces: kind})}
      />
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
