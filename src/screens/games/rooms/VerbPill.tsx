import {StyleSheet, View} from 'react-native'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {G, GR} from '@/lib/games/look/hub'

/** What a press on the card around it does. */
export const VerbPill = ({verb, color}: {verb: string; color: string}) => (
  <View style={[styles.pill, {backgroundColor: color}]}>
    <Text numberOfLines={1} maxFontSizeMultiplier={MOST_SCALE} style={styles.word}>
      {verb}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  pill: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 15,
    paddingVertical: 5,
    borderRadius: GR.pill,
  },
  word: {color: G.night, fontSize: 14, fontWeight: '700'},
})
