import {type ReactNode, useDeferredValue, useEffect, useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import {type SharedValue, useAnimatedReaction} from 'react-native-reanimated'
import {Pager, type PagerHandle, usePagerDrag} from '@/components/Pager/Pager'
import {EmbeddedInsetContext} from '@/components/search/inset'
import {TypingPanel} from '@/components/search/TypingPanel'
import {BlockDrawerGesture} from '@/components/sideways/BlockDrawerGesture'
import {cameraSound} from '@/components/sounds/camera'
import {atoms as a} from '@/components/theme'
import {
  browseDragProgress,
  getSpineSearch,
  SEARCH_SCOPES,
  type SearchScope,
  setSpineSearch,
  useSpineSearch,
} from '@/state/search/search'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {HashtagsTabPage, LibraryTabPage, UsersTabPage} from './ListTabPages'
import {LiveTabPage} from './LiveTabPage'
import {PhotosTabPage, VideosTabPage} from './MediaTabPages'
import {useIsSettled} from './ready'
import {SearchShellColumn} from './SearchShellColumn'
import {ShopSearchTabPage} from './ShopSearchTabPage'
import {SoundsTabPage} from './SoundsTabPage'
import {TopTabPage} from './TopTabPage'

interface Props {
  /** The words that were sent last. */
  query: string
  /** What stands in the field. */
  typed: string
  /** The field has words that were not sent. */
  isTyping: boolean
  /** Nothing else leads the scopes in the head. */
  isInFront: boolean
  /** They lie over a page that stands already. */
  isBrowsing?: boolean
  onPick: (term: string) => void
  onFill: (text: string) => void
}

const indexOf = (scope: SearchScope) => SEARCH_SCOPES.indexOf(scope)

/** What there is for the words, a page for each scope. */
export function SearchResults({
  query,
  typed,
  isTyping,
  isInFront,
  isBrowsing = false,
  onPick,
  onFill,
}: Props) {
  const inset = useBottomBarOffset(24)
  const scope = useSpineSearch(search => search.scope)
  const [page, setPage] = useState(() => (isBrowsing ? indexOf(scope) : 0))
  const [seen, setSeen] = useState([page])
  if (!seen.includes(page)) setSeen([...seen, page])
  const isSettled = useIsSettled(isBrowsing)
  const pager = useRef<PagerHandle>(null)
  const drag = usePagerDrag(page)
  // The letter stands in the field before what it leads to is drawn.
  const panel = useDeferredValue(isTyping ? typed : undefined)

  // The scopes in the head are one row for all results: it shows where those in front are.
  const lead = useEffectEvent(() => {
    setSpineSearch({scope: SEARCH_SCOPES[page]})
    browseDragProgress.set(page)
  })
  useEffect(() => {
    if (isInFront) lead()
  }, [isInFront])
  useEffect(() => {
    if (isInFront && scope) pager.current?.setPage(indexOf(getSpineSearch().scope))
  }, [isInFront, scope])

  return (
    <EmbeddedInsetContext.Provider value={inset}>
      <SearchShellColumn>
        {isInFront && <BrowseDragMirror progress={drag.dragProgress} />}
        <BlockDrawerGesture>
          <Pager
            ref={pager}
            initialPage={page}
            onPageSelected={next => {
              setPage(next)
              if (isInFront) setSpineSearch({scope: SEARCH_SCOPES[next]})
            }}
            {...drag}
          >
            {SEARCH_SCOPES.map((one, index) => (
              <View key={one} style={a.flex_1}>
                {(seen.includes(index) || (isSettled && Math.abs(index - page) === 1)) && (
                  <Page scope={one} query={query} active={index === page} />
                )}
              </View>
            ))}
          </Pager>
        </BlockDrawerGesture>
        {panel !== undefined && (
          <TypingPanel typed={panel} onPick={onPick} onFill={onFill} paddingBottom={inset} />
        )}
      </SearchShellColumn>
    </EmbeddedInsetContext.Provider>
  )
}

/** Lets the row of scopes follow the finger. */
function BrowseDragMirror({progress}: {progress: SharedValue<number>}) {
  useAnimatedReaction(
    () => progress.get(),
    (now, before) => {
      if (before !== null && now !== before) browseDragProgress.set(now)
    },
  )
  return null
}

interface PageProps {
  query: string
  active: boolean
}

const PAGES: Record<SearchScope, (props: PageProps) => ReactNode> = {
  Top: TopTabPage,
  Videos: VideosTabPage,
  Photos: PhotosTabPage,
  Library: LibraryTabPage,
  Sounds: SoundsPage,
  LIVE: LiveTabPage,
  Users: UsersTabPage,
  Shop: ({query, active}) => <ShopSearchTabPage active={active} searchInput={query} />,
  Hashtags: HashtagsTabPage,
}

/** Other words are another page: no tile and no place of the last one stays in it. The market goes on. */
function Page({scope, ...props}: PageProps & {scope: SearchScope}) {
  const Shown = PAGES[scope]
  return <Shown key={scope === 'Shop' ? scope : props.query} {...props} />
}

function SoundsPage(props: PageProps) {
  const navigation = useNavigationDeduped()
  return (
    <SoundsTabPage
      {...props}
      onSoundPress={sound => {
        const taken = cameraSound(sound, '', sound.title ?? '')
        if (taken) navigation.push('StoryCamera', {mode: 'story', ...taken})
      }}
    />
  )
}
