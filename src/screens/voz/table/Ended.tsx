/*
 * Shows the closing card of a table, with words chosen by reason and code, and announces its
 * title. The reason 'replaced' is treated apart: it alone offers a way to play on here, through
 * onAgain. For other reasons leaving is the one action.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {Card, Plain} from '@/components/voz/kit/parts'
import {S, SFONT} from '@/lib/voz/look/look'
import {endWords} from '@/lib/voz/table/end-words'

interface Props {
  reason: string
  code: string | null
  onAgain: () => void
  onLeave: () => void
}

/** Why there is nothing more to do at this table. */
export function Ended({reason, code, onAgain, onLeave}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  // A reason without words of its own still gets a title. Its line is null, and the card then
  // leaves that row out.
  const words = endWords(reason, code, i18n._.bind(i18n)) ?? {
    title: t`This table is closed`,
    line: null,
  }
  // Announced from the same words the card shows, so the fallback title is spoken too.
  useAnnounced(words.title)
  return (
    <View style={styles.middle}>
      <Card testID="sigTableEnded">
        <Text accessibilityRole="header" style={styles.title}>
          {words.title}
        </Text>
        {!!words.line && <Text style={styles.line}>{words.line}</Text>}
        <View style={[row, styles.actions]}>
          <Plain label={t`Leave`} strong={reason !== 'replaced'} onPress={onLeave} />
          {reason === 'replaced' && <Plain strong label={t`Play here`} onPress={onAgain} />}
        </View>
      </Card>
    </View>
  )
}

/**
 * The wrapper fills its parent to centre the card over whatever is drawn beneath it.
 */
const styles = StyleSheet.create({
  middle: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
  title: {color: S.text, fontSize: SFONT.title, fontWeight: '800', textAlign: 'center'},
  line: {color: S.textSoft, fontSize: SFONT.base, textAlign: 'center'},
  actions: {gap: 10, marginTop: 6},
})
