/*
 * Draws blank cards in place of a list, three unless told otherwise, grouped as one accessible
 * progressbar so that a screen reader meets a single Loading and not each box.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {G, GR, GS} from '@/lib/games/look/hub'

/** The shape of the cards that are on their way. */
export function CardsLoading({count = 3}: {count?: number}) {
  const {t} = useLingui()
  return (
    <View accessible role="progressbar" accessibilityLabel={t`Loading`} style={styles.list}>
      {Array.from({length: count}, (_, index) => (
        <View key={index} style={styles.card} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  list: {gap: GS.gap},
  card: {height: 72, borderRadius: GR.card, borderCurve: 'continuous', backgroundColor: G.card},
})
