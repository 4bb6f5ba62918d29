import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import type {ListRef} from '@/components/List/List'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {FeedDescriptor} from '@/lib/feeds/api/descriptor'
import {FeedFeedbackProvider, useFeedFeedback} from '@/state/feeds/feed-feedback/feed-feedback'
import {RQKEY} from '@/state/feeds/queries/keys'
import type {FeedSourceInfo} from '@/state/feeds/queries/source/source'
import type {FeedParams} from '@/state/feeds/queries/types'
import {loadNewest} from '@/state/queries/truncate'
import {
  emitHomeFeedRefreshDone,
  emitHomeFeedRefreshing,
  listenSoftReset,
} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {LoadLatestBtn} from './newest/LoadLatestBtn'
import {showTop} from './newest/top'
import {PostFeed} from './PostFeed'
import type {FeedRow} from './rows'

const POLL_MS = 60_000

interface Props {
  feed: FeedDescriptor
  feedParams?: FeedParams
  /** An account whose posts are never filtered out, on its own page. */
  ignoreFilterFor?: string
  /** What is known of the feed, for its generator's feedback. */
  feedInfo?: FeedSourceInfo
  /** Whether the page is the one that shows, where a screen has several. */
  isActive?: boolean
  headerOffset?: number
  scrollElRef?: Ref<ListRef<FeedRow>>
  header?: ReactElement
  renderEmptyState: () => ReactNode
  renderEndOfFeed?: () => ReactNode
  savedFeedConfig?: SavedFeed
  contentContainerStyle?: StyleProp<ViewStyle>
  testID?: string
}

/** A feed as a whole page: it looks for newer posts, and loads them when the reader asks for them. */
export function FeedPage({
  feed,
  feedParams,
  feedInfo,
  isActive = true,
  headerOffset = 0,
  scrollElRef,
  header,
  ...rest
}: Props) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const navigation = useNavigation()
  const list = useRef<ListRef<FeedRow>>(null)
  useImperativeHandle(scrollElRef, () => list.current as ListRef<FeedRow>)
  const [hasNew, setHasNew] = useState(false)
  const feedback = useFeedFeedback(feedInfo, isActive)

  const toTop = () => list.current?.scrollToOffset({offset: -headerOffset, animated: true})
  const loadLatest = async () => {
    toTop()
    setHasNew(false)
    // Nothing on the page itself tells that more is on its way; the bar does.
    emitHomeFeedRefreshing()
    const isLoaded = await loadNewest(queryClient, RQKEY(feed, feedParams))
    emitHomeFeedRefreshDone()
    if (isLoaded) return showTop(list.current, -headerOffset)
    setHasNew(hasNew)
    Toast.show(t`New posts could not be loaded`, {type: 'error'})
  }
  const startOver = useEffectEvent(() => void loadLatest())
  useWhileInFront(() => {
    const stop = listenSoftReset(startOver)
    return () => {
      stop()
      feedback.flush()
    }
  }, isActive)
  useSpineToTop(isActive, toTop)

  return (
    <FeedFeedbackProvider value={feedback}>
      <View style={a.flex_1}>
        <PostFeed
          {...rest}
          feed={feed}
          feedParams={feedParams}
          scrollElRef={list}
          headerOffset={headerOffset}
          ListHeaderComponent={header}
          pollInterval={isActive ? POLL_MS : undefined}
          isInFront={() => navigation.isFocused()}
          onHasNew={setHasNew}
        />
        {hasNew && <LoadLatestBtn onPress={loadLatest} />}
      </View>
    </FeedFeedbackProvider>
  )
}
