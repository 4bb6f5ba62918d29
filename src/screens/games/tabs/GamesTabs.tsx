/*
 * Holds the tabs of the games edition and decides which page is seen. A tap sets the pressed tab,
 * which the bar shows at once, while the pages and the context get a deferred copy. All pages of
 * the current set stay mounted, and hiding them is left to their wrapper. If the world fails, the
 * set of pages changes and the plain ones take over.
 */
import {useIsFocused} from '@react-navigation/native'
import {type ReactNode, useDeferredValue, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {
  type GamesTab,
  GamesTabsContext,
  GamesTabVisibleContext,
  HubBarContext,
  TAB_BAR_H,
} from '@/components/games/hub/tabs'
import {WORLD_AVAILABLE} from '@/env/games'
import {G} from '@/lib/games/look/hub'
import {useBackButton} from '@/state/shell/layers'
import {YouView} from '../me/YouView'
import {GamesShelfView} from '../shelf/GamesShelfView'
import {TonightView} from '../tonight/TonightView'
import {GamesInboxView} from './GamesInboxView'
import {TabBar} from './TabBar'
import {WorldPage} from './WorldPage'

/** Always the same elements: a tap on a tab draws no page anew but the two that change places. */
const PAGES: Record<Exclude<GamesTab, 'world'>, ReactNode> = {
  tonight: <TonightView />,
  games: <GamesShelfView />,
  inbox: <GamesInboxView />,
  me: <YouView />,
}

/** The games edition's pages. All of them stay, and keep their places; one is seen. */
export function GamesTabs() {
  // Goes from true to false at most once: nothing here sets it back, so a world that failed stays
  // away until this is mounted anew.
  const [world, setWorld] = useState(WORLD_AVAILABLE)
  const home: GamesTab = world ? 'world' : 'tonight'
  const [pressed, go] = useState<GamesTab>(home)
  // The bar answers at once, and the page follows.
  const tab = useDeferredValue(pressed)
  const isFocused = useIsFocused()
  // Asks for the back button only while this screen has focus and another tab than home is
  // pressed.
  useBackButton(() => go(home), isFocused && pressed !== home)

  // The tab is read inside the update, not from this draw. Somebody who has already gone to the
  // inbox when the world fails stays there; only one who is still on the world is moved to
  // tonight.
  const fail = () => {
    setWorld(false)
    go(now => (now === 'world' ? 'tonight' : now))
  }
  // The inbox and the own page are in both sets under the same keys, so they keep their state when
  // the world drops out.
  const pages: GamesTab[] = world ? ['world', 'inbox', 'me'] : ['tonight', 'games', 'inbox', 'me']
  return (
    <GamesTabsContext.Provider value={{tab, go}}>
      <HubBarContext.Provider value={TAB_BAR_H}>
        <View style={styles.root}>
          {pages.map(id => (
            <Page key={id} isShown={id === tab}>
              {id === 'world' ? <WorldPage onFailed={fail} /> : PAGES[id]}
            </Page>
          ))}
          <TabBar tab={pressed} world={world} onTab={go} />
        </View>
      </HubBarContext.Provider>
    </GamesTabsContext.Provider>
  )
}

/**
 * A hidden page stays mounted but takes no touches and is left out for screen readers. Its content
 * learns through the context that it isn't seen, and can rest.
 */
function Page({isShown, children}: {isShown: boolean; children: ReactNode}) {
  return (
    <GamesTabVisibleContext.Provider value={isShown}>
      <View
        aria-hidden={!isShown}
        importantForAccessibility={isShown ? 'auto' : 'no-hide-descendants'}
        style={[
          StyleSheet.absoluteFill,
          isShown ? {pointerEvents: 'auto'} : {display: 'none', pointerEvents: 'none'},
        ]}
      >
        {children}
      </View>
    </GamesTabVisibleContext.Provider>
  )
}

const styles = StyleSheet.create({root: {flex: 1, backgroundColor: G.night}})
