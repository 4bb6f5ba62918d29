/*
 * Shows a short note when a table plays by older rules, naming the people concerned if the table
 * yields names. It takes just the table out of the hook's result and draws nothing when there is
 * no table or no note.
 */
import {useLingui} from '@lingui/react'
import {StyleSheet} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {S, SFONT} from '@/lib/voz/look/look'
import {olderRulesAt, sigOlderRulesForWords, sigOlderRulesWords} from '@/lib/voz/table/older-rules'
import type {VozTableHook} from '@/state/voz/online/useSigTable'

/** Why a table plays by older rules. */
export function OlderRulesRow({t: {table}}: {t: Pick<VozTableHook, 'table'>}) {
  const {i18n} = useLingui()
  const {listed, textStart} = useReading()
  // A missing table passes straight through as the empty note, so olderRulesAt is called with a
  // real table only.
  const note = table && olderRulesAt(table)
  if (!note) return null
  const translate = i18n._.bind(i18n)
  // An empty list takes the general wording; otherwise the names are joined for the reading
  // language and put into the sentence.
  const {names} = note
  return (
    <Text testID="sigOlderRules" style={[textStart, styles.note]}>
      {names.length
        ? sigOlderRulesForWords(listed(names), translate)
        : sigOlderRulesWords(translate)}
    </Text>
  )
}

const styles = StyleSheet.create({
  note: {alignSelf: 'stretch', color: S.textSoft, fontSize: SFONT.small},
})
