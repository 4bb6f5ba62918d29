/*
 * Fills its parent with a scrolling panel that changes with the typed text: recent pills while
 * there are no words, rows of suggestions once there are. The home suggestions stand below in both
 * cases. Terms picked from the pills or the rows go through pick, while a person leads straight to
 * the profile page.
 */
import {ScrollView, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'
import {useSuggestions} from '@/state/search/useSuggestions'
import {catchSecondTap} from '@/state/shell/layers'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {HomeRecentPills} from './HomeRecentPills'
import {HomeSearchSuggestions} from './HomeSearchSuggestions'
import {SearchGridWarmer} from './SearchGridWarmer'
import {SuggestionRow} from './SuggestionRow'

interface Props {
  typed: string
  /** Searches for a text. */
  onPick: (term: string) => void
  /** Puts a text into the field. */
  onFill: (text: string) => void
  paddingBottom: number
}

/** Lies over results while other words are typed. */
export function TypingPanel({typed, onPick, onFill, paddingBottom}: Props) {
  const {rtl} = useReading()
  const navigation = useNavigationDeduped()
  const suggestions = useSuggestions(typed)
  // Blanks alone count as empty and bring the pills, though the hook and the list below still get
  // the text untrimmed.
  const isEmpty = !typed.trim()
  const pick = (term: string) => {
    // Has to come before onPick, which may take this panel away from under the finger.
    catchSecondTap()
    onPick(term)
  }
  // With “handled” a tap on a row counts while the keyboard is open; by default the first tap
  // would only close it.
  return (
    <ScrollView
      testID="searchTyping"
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      style={[StyleSheet.absoluteFill, useTheme().atoms.bg]}
      contentContainerStyle={{paddingTop: 8, paddingBottom, gap: 8}}
    >
      <SearchGridWarmer />
      {isEmpty ? (
        <HomeRecentPills onPick={pick} />
      ) : (
        <View>
          {suggestions.map(text => (
            <SuggestionRow
              key={text}
              text={text}
              onPress={() => pick(text)}
              onFill={() => onFill(text)}
            />
          ))}
        </View>
      )}
      <HomeSearchSuggestions
        query={typed}
        isRTL={rtl}
        onPickPerson={({did}) => navigation.push('Profile', {name: did})}
      />
    </ScrollView>
  )
}
