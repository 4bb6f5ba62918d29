import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useState} from 'react'
import {View} from 'react-native'
import {ScopeTabs} from '@/components/home/tabs/ScopeTabs'
import * as Layout from '@/components/Layout'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {atoms as a} from '@/components/theme'
import {countsAsSearch} from '@/lib/search/words'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useAnalytics} from '@/state/analytics/analytics'
import {useSearchHistory} from '@/state/search/history'
import {useBackButton} from '@/state/shell/layers'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {SearchResults} from './SearchResults'

const SCOPES_H = 44

/** The results as a screen of their own, with the field on top. */
export function MirvakSearchResultsScreen({route}: ScreenProps<'MirvakSearchResults'>) {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const {remember} = useSearchHistory()
  const isInFront = useIsFocused()
  const asked = route.params?.q?.trim() ?? ''
  const [before, setBefore] = useState(asked)
  const [query, setQuery] = useState(asked)
  const [typed, setTyped] = useState(asked)
  const [isTyping, setIsTyping] = useState(false)
  if (before !== asked) {
    setBefore(asked)
    setQuery(asked)
    setTyped(asked)
  }

  const isPanelOpen = isTyping && typed.trim() !== query
  // Back leaves what is being typed first.
  useBackButton(() => {
    dismissKeyboard()
    setTyped(query)
    setIsTyping(false)
  }, isInFront && isPanelOpen)
  const search = (text: string) => {
    const q = text.trim()
    if (!q) return
    setTyped(q)
    setQuery(q)
    setIsTyping(false)
    dismissKeyboard()
    remember(q)
    metric('search:submit', {q})
  }
  return (
    <Layout.Screen testID="mirvakSearchResults">
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <View style={a.flex_1}>
          <SearchInput
            testID="searchResultsField"
            label={t`Search`}
            value={typed}
            onChangeText={text => {
              setTyped(text)
              setIsTyping(true)
            }}
            onFocus={() => setIsTyping(typed.trim() !== query)}
            onSubmitEditing={() => countsAsSearch(typed) && search(typed)}
          />
        </View>
      </Layout.Header.Outer>
      <View style={{height: SCOPES_H}}>
        <ScopeTabs />
      </View>
      <SearchResults
        query={query}
        typed={typed}
        isTyping={isPanelOpen}
        isInFront={isInFront}
        onPick={search}
        onFill={text => {
          setTyped(text)
          setIsTyping(true)
        }}
      />
    </Layout.Screen>
  )
}
