import {useIsFocused} from '@react-navigation/native'
import {Suspense, useEffect, useEffectEvent, useLayoutEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {late} from '@/components/late'
import {LoadingState} from '@/components/search/states'
import {useTheme} from '@/components/theme'
import {countsAsSearch} from '@/lib/strings/limits'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useAnalytics} from '@/state/analytics/analytics'
import {useAskOpen} from '@/state/assistant/threads'
import {keepSearchInTalk, setAskResults} from '@/state/home/explore/ask'
import {flyBack} from '@/state/home/explore/word-flight'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSearchHistory} from '@/state/search/history'
import {
  getSpineSearch,
  type SpineSearch,
  setSpineSearch,
  useSpineSearch,
} from '@/state/search/search'
import {rememberHandedOn, useStripSearch} from '@/state/search/strip-search'
import {useBackButton} from '@/state/shell/layers'
import {
  bindStageActions,
  getStage,
  type Stage,
  setStage,
  stageBack,
  useStage,
} from '@/state/shell/spine/stage'

const SearchResults = late(
  () => import('@/screens/search/SearchResults/SearchResults'),
  'SearchResults',
)

const AT_REST = {
  open: false,
  focused: false,
  query: '',
  submitted: '',
} satisfies Partial<SpineSearch>

/** What the page had on stage and in the bar when it was left. */
interface Left {
  results: Stage['results']
  words: Partial<SpineSearch>
}

/**
 * Says that the explore page lies under the bar, as long as it does. What was searched for there leaves
 * the stage and the bar with it, for the page that comes, and returns with it.
 */
function useHere(active: boolean) {
  // What is asked over the page takes the bar for as long as it is open.
  const isAsking = useAskOpen()
  const isHere = useIsFocused() && active && !isAsking
  const [left, setLeft] = useState<Left>()
  const [isBack, setIsBack] = useState(false)
  const onStage = useStage(({results}) => results)

  const arrive = useEffectEvent(() => {
    if (left?.results) {
      setSpineSearch(left.words)
      setStage({here: true, results: left.results})
      rememberHandedOn('search', left.results.query)
    } else {
      setStage({here: true})
    }
    setIsBack(true)
  })
  // All of it before the next frame: the results would be gone for one.
  useLayoutEffect(() => {
    if (!isHere) return
    arrive()
    return () => {
      const {results} = getStage()
      const {query, submitted, scope} = getSpineSearch()
      setLeft({results, words: {open: true, inline: true, focused: false, query, submitted, scope}})
      setIsBack(false)
      if (results) setSpineSearch(AT_REST)
      setStage({here: false, results: null})
    }
  }, [isHere])
  return {isHere: isHere && isBack, results: isBack ? onStage : (left?.results ?? null)}
}

interface Props {
  active: boolean
  /** What Home's head covers. */
  top: number
}

/** What was searched for from the explore page, over that page. */
export function ExploreResults({active, top}: Props) {
  const {isHere, results} = useHere(active)
  // Whoever types a word wants to see what there is for it.
  const isSearching = useStripSearch() !== null
  useEffect(() => {
    if (isSearching) SearchResults.preload().catch(() => undefined)
  }, [isSearching])
  return results && <Results query={results.query} isHere={isHere} active={active} top={top} />
}

interface ResultsProps extends Props {
  /** The words that were sent last. */
  query: string
  isHere: boolean
}

function Results({query, isHere, active, top}: ResultsProps) {
  const {atoms} = useTheme()
  const haptic = useHaptics()
  const {metric} = useAnalytics()
  const {remember} = useSearchHistory()
  const {query: typed, submitted, focused} = useSpineSearch()

  // The head shows what can be searched through in place of the rooms.
  useEffect(() => {
    if (!active) return
    setSpineSearch({browse: true})
    return () => setSpineSearch({browse: false})
  }, [active])

  const accept = (q: string) => {
    setSpineSearch({open: true, inline: true, focused: false, query: q, submitted: q})
    dismissKeyboard()
    setAskResults({query: q})
    rememberHandedOn('search', q)
    remember(q)
    metric('search:submit', {q})
  }
  // The bar's own field sends by the store.
  const follow = useEffectEvent(() => {
    const q = submitted.trim()
    if (isHere && q !== query && countsAsSearch(q)) accept(q)
  })
  useEffect(() => {
    if (submitted) follow()
  }, [submitted])

  // A field that was emptied and left shows again what lies below it.
  const isAbandoned = isHere && !focused && !typed.trim()
  useEffect(() => {
    if (isAbandoned) setSpineSearch({open: true, inline: true, query, submitted: query})
  }, [isAbandoned, query])

  const close = useEffectEvent(() => {
    haptic('Light')
    dismissKeyboard()
    setSpineSearch({...AT_REST, browse: false})
    // The word becomes a line of the conversation below, or goes back to where it was typed.
    if (getStage().conversing) keepSearchInTalk(query)
    else flyBack(query)
    setAskResults(null)
  })
  useEffect(() => (isHere ? bindStageActions({closeResults: () => close()}) : undefined), [isHere])
  const isTyping = isHere && typed.trim() !== query && (focused || typed.trim() !== '')
  // Back leaves what is being typed first.
  const restore = () => {
    dismissKeyboard()
    setSpineSearch({query, submitted: query, focused: false})
  }
  useBackButton(isTyping ? restore : stageBack, isHere)

  return (
    <View style={[StyleSheet.absoluteFill, atoms.bg, styles.over, {paddingTop: top}]}>
      {/* The head stays: it holds the scopes. */}
      <ScrollProvider>
        <Suspense fallback={<LoadingState />}>
          <SearchResults
            isBrowsing
            query={query}
            typed={typed}
            isTyping={isTyping}
            isInFront={isHere}
            onPick={term => term.trim() && accept(term.trim())}
            onFill={text => setSpineSearch({query: text, focused: true})}
          />
        </Suspense>
      </ScrollProvider>
    </View>
  )
}

const styles = StyleSheet.create({over: {zIndex: 2}})
