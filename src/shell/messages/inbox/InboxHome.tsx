import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {PageHead, PageHeadSpace} from '@/components/hub/PageHead'
import {useStageReady} from '@/components/island/StageHead'
import {Pager, type PagerHandle, usePagerDrag} from '@/components/Pager/Pager'
import {atoms as a} from '@/components/theme'
import {saleFromOrder} from '@/lib/orders/sale'
import {useInboxData} from '@/state/messages/inbox-island/data'
import {closeSpineInbox} from '@/state/messages/inbox-island/inbox'
import {useInboxNotifications} from '@/state/messages/inbox-island/news'
import {islandStage} from '@/state/messages/inbox-island/stage'
import {
  INBOX_TABS,
  inboxIsland,
  useInboxSearch,
  useInboxTab,
} from '@/state/messages/inbox-island/view-state'
import {useNamesakes} from '@/state/messages/namesakes'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {openSpineNeeds} from '@/state/notifications/needs-you/open'
import {useIsAudioActive} from '@/state/player/AudioPlayerProvider'
import {InboxTabs} from './InboxTabs'
import {BookingsPage} from './pages/BookingsPage'
import {InboxPage} from './pages/InboxPage'
import {OrdersPage} from './pages/OrdersPage'
import {SocialPage} from './pages/SocialPage'
import {IslandPeek} from './peek/IslandPeek'
import {useIslandRows} from './peek/useIslandRows'
import {IslandPlayerRow} from './player/IslandPlayer'
import {RoomsFolder} from './rooms/RoomsFolder'
import {useIslandRooms} from './rooms/RoomsList'

const SOCIAL = INBOX_TABS.indexOf('social')
const FOLD_MS = 220

interface Props {
  isWhole: boolean
  /** How many rows fit above the pages. */
  mostPeeks: number
  /** How high the head, the rows above the pages and the tabs are while the island rests. */
  onHeadHeight: (height: number) => void
}

/** The island's own first page: what is worth a look, and four pages to swipe. */
export function InboxHome({isWhole, mostPeeks, onHeadHeight}: Props) {
  const {t} = useLingui()
  const data = useInboxData()
  useNamesakes(data.chats.all)
  const news = useInboxNotifications()
  const tab = useInboxTab()
  const search = useInboxSearch()
  const page = INBOX_TABS.indexOf(tab)
  const pager = useRef<PagerHandle>(null)
  const [start] = useState(page)
  const drag = usePagerDrag(start)
  const {rooms} = useIslandRooms()
  // The other pages come when the island stands: its spring has the phone to itself.
  const isOpen = useStageReady()

  const show = useEffectEvent(() => pager.current?.setPage(page))
  useEffect(() => {
    if (page >= 0) show()
  }, [page])
  const seen = useEffectEvent(() => news.markSeen())
  const newest = news.rows[0]?.key
  useEffect(() => {
    if (page === SOCIAL && newest) seen()
  }, [page, newest])

  const isListening = useIsAudioActive()
  const peeks = useIslandRows({
    data,
    needs: useNeeds(),
    openPage: index => inboxIsland.setTab(INBOX_TABS[index]!),
  }).slice(0, mostPeeks - (isListening ? 1 : 0))
  const showsPeeks = !isWhole && search === null

  const pages = {data, query: search ?? ''}
  return (
    <View testID="inboxHome" style={a.flex_1}>
      <View
        onLayout={({nativeEvent}) => {
          if (showsPeeks) onHeadHeight(Math.round(nativeEvent.layout.height))
        }}
      >
        <PageHeadSpace />
        <Folding isOpen={showsPeeks}>
          <IslandPlayerRow />
          {peeks.map(({key, peek}) => (
            <IslandPeek key={key} {...peek} />
          ))}
        </Folding>
        <InboxTabs
          counts={{inbox: data.chats.unread, social: news.unread}}
          waiting={{orders: data.orders.needYou > 0, bookings: data.bookings.needYou > 0}}
          progress={drag.dragProgress}
          tab={tab}
          onPick={index => inboxIsland.setTab(INBOX_TABS[index]!)}
        />
      </View>
      <Pager
        ref={pager}
        testID="inboxPager"
        initialPage={start}
        onPageSelected={index => inboxIsland.setTab(INBOX_TABS[index]!)}
        {...drag}
      >
        {[
          <InboxPage key="inbox" {...pages} />,
          <SocialPage key="social" {...pages} news={news} />,
          <OrdersPage key="orders" {...pages} />,
          <BookingsPage key="bookings" {...pages} />,
        ].map((one, index) => (isOpen || index === start ? one : <View key={one.key} />))}
      </Pager>
      <PageHead
        title={t`Inbox`}
        end={<RoomsFolder rooms={rooms} onPress={() => islandStage.set('rooms')} />}
      />
    </View>
  )
}

/** Makes room for the pages once the island is whole. */
function Folding({isOpen, children}: {isOpen: boolean; children: React.ReactNode}) {
  const natural = useSharedValue(-1)
  const open = useSharedValue(isOpen ? 1 : 0)
  useEffect(() => {
    open.set(withTiming(isOpen ? 1 : 0, {duration: FOLD_MS}))
  }, [open, isOpen])
  const fold = useAnimatedStyle(() => ({
    height: natural.get() < 0 ? undefined : natural.get() * open.get(),
    opacity: open.get(),
  }))
  return (
    <Animated.View aria-hidden={!isOpen} style={[a.overflow_hidden, fold]}>
      <View
        style={[a.absolute, a.left_0, a.right_0]}
        onLayout={({nativeEvent}) => natural.set(nativeEvent.layout.height)}
      >
        {children}
      </View>
    </Animated.View>
  )
}

/** What the seller can say yes to. It opens in an island of its own. */
function useNeeds() {
  const {orders, bookings} = toConfirmOf(useNeedsYou())
  const titles = [
    ...bookings.map(({serviceTitle}) => serviceTitle ?? ''),
    ...orders.map(order => saleFromOrder(order).title),
  ]
  const open = () => {
    closeSpineInbox()
    openSpineNeeds()
  }
  return {count: titles.length, first: titles[0], open}
}
