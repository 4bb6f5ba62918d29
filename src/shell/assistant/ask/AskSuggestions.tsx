import {useDeferredValue} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {useTheme} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useSearchHistory} from '@/state/search/history'
import {closeField} from '@/state/search/search'
import {IslandSuggestions} from './IslandSuggestions'
import {useOpenFromAsk} from './open'

interface Props {
  /** What is typed, while nobody else asks for it. */
  query: string
}

/** Above the bar, what the typed words may lead to. */
export function AskSuggestions({query}: Props) {
  // The letter stands in the field before what it leads to is drawn.
  const shown = useDeferredValue(query)
  const open = useOpenFromAsk()
  const {remember} = useSearchHistory()
  const {bg_contrast_25} = useTheme().atoms
  if (!shown.trim()) return null
  return (
    <Animated.View
      testID="askSuggestions"
      entering={FadeIn.duration(160)}
      style={[styles.card, bg_contrast_25]}
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.list}>
        <IslandSuggestions
          query={shown}
          onSearch={q => {
            remember(q)
            dismissKeyboard()
            closeField()
            open('MirvakSearchResults', {q})
          }}
          onProfile={name => {
            dismissKeyboard()
            open('Profile', {name})
          }}
        />
      </ScrollView>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    minHeight: 60,
    marginTop: 'auto',
    borderRadius: 26,
    borderCurve: 'continuous',
    overflow: 'hidden',
  },
  list: {paddingVertical: 6},
})
