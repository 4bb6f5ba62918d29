/*
 * Hosts the search results as a route of its own. The words that were sent live in `query` and the
 * field's text in `typed`; both start from the trimmed `q` of the route. A submit or a picked term
 * goes through `search`, which passes it to the trail, the history and the metric, while the trail
 * is given `show` to put words on the screen. The header button and the system's back share one
 * `undo`, so both drop unsent typing before they follow the trail.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {View} from 'react-native'
import {ScopeTabs} from '@/components/home/tabs/ScopeTabs'
import * as Layout from '@/components/Layout'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {atoms as a} from '@/components/theme'
import {countsAsSearch} from '@/lib/strings/limits'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useAnalytics} from '@/state/analytics/analytics'
import {useSearchHistory} from '@/state/search/history'
import {useSearchTrail} from '@/state/search/useSearchTrail'
import {catchSecondTap, useBackButton} from '@/state/shell/layers'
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
  // Set while rendering, so React starts over with the new words before the old ones are drawn
  // again; the check on `before` ends the loop. `isTyping` may stay true, but the panel closes
  // because `typed` and `query` are equal again.
  if (before !== asked) {
    setBefore(asked)
    setQuery(asked)
    setTyped(asked)
  }

  // Wherever the words were written, they were searched for.
  const keep = useEffectEvent(remember)
  useEffect(() => keep(asked), [asked])

  const show = (q: string) => {
    setTyped(q)
    setQuery(q)
    setIsTyping(false)
    dismissKeyboard()
  }
  const trail = useSearchTrail(query, show)
  // Outer spaces do not count: with "cats" sent, "cats " keeps the panel closed and "cats d" opens
  // it.
  const isPanelOpen = isTyping && typed.trim() !== query
  // Back leaves what is being typed first, then leads through what was searched for here.
  const undo = isPanelOpen ? () => show(query) : trail.back
  // The screen can stay mounted under another one, and without `isInFront` it would take back
  // presses meant for that one.
  useBackButton(() => undo?.(), isInFront && Boolean(undo))
  const search = (text: string) => {
    const q = text.trim()
    // Picked terms come here without the `countsAsSearch` check that the field makes, so blank
    // text has to stop here.
    if (!q) return
    trail.search(q)
    remember(q)
    metric('search:submit', {q})
  }
  return (
    <Layout.Screen testID="mirvakSearchResults">
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton
          onPress={event => {
            // With nothing to undo, the press is left to the button's own behaviour.
            if (!undo) return
            event.preventDefault()
            catchSecondTap()
            undo()
          }}
        />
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
