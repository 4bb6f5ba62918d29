/*
 * Picks what fills an explore tab: a body of its own, a door with one sentence and a button, or a
 * feed of posts. They are tried in that order, so a tab that neither lookup knows becomes a feed.
 * A body and a feed get the page's props as they came, while a door uses the header's offset
 * alone.
 */
import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, type Ref, Suspense, useEffect} from 'react'
import {View} from 'react-native'
import {idle} from '@/base/idle'
import {FeedPage} from '@/components/feed/FeedPage'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {late} from '@/components/late'
import {Empty} from '@/components/notes/Empty'
import type {FeedDescriptor} from '@/lib/api/feed/descriptor'
import {DISCOVER_FEED_URI} from '@/lib/constants'
import {
  BUSINESS,
  DO,
  EAT,
  type ExploreTab,
  FOLLOWING,
  STAYS,
  SUGGESTED,
} from '@/state/shell/explore/tabs'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

const StaysBody = late(() => import('./stays/StaysBody'), 'StaysBody')
const BusinessTab = late(() => import('./business/BusinessTab'), 'BusinessTab')

/**
 * A tab without an entry falls back to its own name in TabContent: a tab called art would ask for
 * interest|art.
 */
const FEEDS: Record<ExploreTab, FeedDescriptor> = {
  [SUGGESTED]: `feedgen|${DISCOVER_FEED_URI}|suggested`,
  [FOLLOWING]: 'following',
  [EAT]: 'interest|food',
}

interface Props {
  tab: ExploreTab
  isActive: boolean
  headerOffset: number
  scrollElRef: Ref<never>
}

/** What a tab of the explore page shows. */
export function TabContent({tab, ...page}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  // The tabs that need code of their own have it by the time somebody turns to them.
  useEffect(() => {
    // Both imports start together once things are idle. A failure is dropped here because this is
    // only a head start, and rendering the body doesn't wait for this effect.
    void idle()
      .then(() => Promise.all([StaysBody.preload(), BusinessTab.preload()]))
      .catch(() => {})
  }, [])
  const ask = {label: t`Ask Mirvak`, onPress: () => navigation.navigate('AskMirvak')}
  const doors: Record<ExploreTab, ComponentProps<typeof Empty>> = {
    [DO]: {icon: Ticket, sentence: t`Say what you feel like doing, and when.`, action: ask},
  }
  // Gives undefined for a tab other than STAYS and BUSINESS, whatever the type of the key, and
  // that is what lets the code go on to the doors and the feed.
  const Body = {[STAYS]: StaysBody, [BUSINESS]: BusinessTab}[tab]
  if (Body) {
    return (
      <Suspense>
        <Body {...page} />
      </Suspense>
    )
  }
  if (doors[tab]) {
    // A door has no list to take headerOffset, so padding keeps it clear of the header: an offset
    // of 100 puts it at 172.
    return (
      <View style={{paddingTop: page.headerOffset + 72}}>
        <Empty {...doors[tab]} />
      </View>
    )
  }
  return (
    <FeedPage
      {...page}
      testID={`explore-${tab}`}
      feed={FEEDS[tab] ?? `interest|${tab}`}
      renderEmptyState={() =>
        tab === FOLLOWING ? (
          <Empty
            icon={People}
            sentence={t`What the people you follow post shows here.`}
            action={{label: t`Find people`, onPress: () => navigation.push('Search')}}
            style={{paddingVertical: 72}}
          />
        ) : (
          <Empty
            icon={Sparkle}
            sentence={t`Nobody has posted about this yet. Come back later.`}
            style={{paddingVertical: 72}}
          />
        )
      }
    />
  )
}
