/*
 * Draws the thread's items as one list, with the main post in a row of its own kind and a footer
 * for errors, silence and room at the end. At first the posts above the main one are held back;
 * once that one is laid out, the late store lets them in. A new reply is scrolled to when its row
 * turns up, and a second time after the rows around it had time to be drawn. Pulling down, a
 * failed load and the footer's button all lead to the same refetch.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import {createStore, useStore} from '@/base/store'
import {WaitingPosts} from '@/components/composer/unsent/WaitingPosts'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {Error as LoadFailed} from '@/components/List/Error'
import {List, type ListRef} from '@/components/List/List'
import {
  type PhotoLanding,
  PhotoLandingProvider,
} from '@/components/posts/embeds/pictures/photo-landing'
import {LaterRow} from '@/components/posts/LaterRow'
import {AVATAR} from '@/components/posts/PostFrame'
import {explain} from '@/components/posts/thread/explain'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDeletedPosts} from '@/state/cache/post-shadow'
import {photoFlightPageReady} from '@/state/posts/handoffs/photo-flight'
import type {PostSource} from '@/state/posts/handoffs/post-source'
import type {usePostThread} from '@/state/posts/queries/thread/query'
import type {ThreadListItem} from '@/state/posts/queries/thread/types'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {ThreadItemAnchor} from './anchor/ThreadItemAnchor'
import {RoomForReply} from './RoomForReply'
import {REPLY_BAR_HEIGHT} from './reply/ReplyBar'
import {ThreadRow} from './rows/ThreadRow'
import {ThreadOrder} from './ThreadOrder'
import {useRoomBelow} from './useRoomBelow'

interface Props {
  thread: ReturnType<typeof usePostThread>
  /** Whether the thread is a screen, and no part of another one. */
  isScreen: boolean
  /**
   * Null where no photo flies in; it reaches the main post alone, through a provider.
   */
  photoLanding: PhotoLanding | null
  postSource?: PostSource
  hideControls: boolean
  hideEmbed: boolean
  hasReplyBar: boolean
  /** The address of the post that is being answered. */
  answered?: string
  /** The address of a reply that was just written here: the list shows where it stands. */
  newReply?: string
  onPressReply: () => void
  onLongPress: () => void
}

/** Rows that are drawn as the thread opens; those below them follow one by one. */
const AT_ONCE = 4
/** By then a new reply has come into view, and the rows around it are drawn. */
const ARRIVAL_MS = 700

/**
 * Below 0 stands above the main post, 0 is that post, above 0 is below it. Rows without a depth,
 * and 'readMore' whatever its depth, count as 1.
 */
const depthOf = (item: ThreadListItem) =>
  'depth' in item && item.type !== 'readMore' ? item.depth : 1

export function ThreadList({
  thread,
  isScreen,
  hasReplyBar,
  answered,
  newReply,
  onPressReply,
  photoLanding,
  postSource,
  hideControls,
  hideEmbed,
  onLongPress,
}: Props) {
  // Goes to the main post and into extraData too, as the items themselves don't tell when one of
  // these changes.
  const anchorProps = {postSource, hideControls, hideEmbed, onLongPress}
  const {state, data, actions} = thread
  const {isLoading, sort, view, otherItemsVisible} = state
  const {setSort, setView} = actions
  const {items} = data
  const threadgateRecord = data.threadgate?.record
  const list = useRef<ListRef<ThreadListItem>>(null)
  const [isRefreshing, setRefreshing] = useState(false)
  // What stands above the main post comes in once that one has its place, which it then keeps.
  const [late] = useState(() => createStore(true))
  // The first row that doesn't stand above the main post. Depths of -2, -1, 0 and 1 give 2; an
  // empty list gives -1.
  const first = items.findIndex(item => item.type === 'skeleton' || depthOf(item) >= 0)
  // With nothing above the main post there is nothing to hold back, whatever the store says. Only
  // false is ever set, so the posts are let in once and stay.
  const isWaiting = useStore(late, isLate => isLate && first > 0)
  const shown = isWaiting ? items.slice(first) : items
  // Has to count in shown and not in items: with two posts above, the main one is row 0 while they
  // wait and row 2 afterwards.
  const anchorAt = isWaiting ? 0 : first
  const room = useRoomBelow({list, anchorAt, isNeeded: first > 0})

  // Looked up in shown, because scrollToIndex counts the rows that the list holds. It is -1 until
  // the reply has come into the thread.
  const newReplyAt = newReply ? shown.findIndex(({key}) => key === newReply) : -1
  const isNewReplyThere = newReplyAt >= 0
  // An effect event reads the index of the moment it runs, so the second scroll still finds the
  // reply if rows came in above it meanwhile.
  const reveal = useEffectEvent(() =>
    list.current?.scrollToIndex({index: newReplyAt, viewPosition: 0.3, animated: true}),
  )
  useEffect(() => {
    if (!isNewReplyThere) return
    void reveal()
    // Rows on the way there may be higher than the list took them for.
    const again = setTimeout(() => void reveal(), ARRIVAL_MS)
    // If the row goes away or the list is left within the 700 ms, the second scroll must not
    // happen.
    return () => clearTimeout(again)
  }, [isNewReplyThere])

  useSpineToTop(isScreen, () => void list.current?.scrollToOffset({offset: 0, animated: true}))

  const refresh = async () => {
    setRefreshing(true)
    // The rejection is swallowed so that the next line runs after a failure too; otherwise the
    // spinner would turn on.
    await actions.refetch().catch(() => {})
    setRefreshing(false)
  }
  // Takes the whole place only when there is nothing to show. With items there, the error goes to
  // the footer and the posts stay. Hooks have to stand above this return.
  if (state.error && !items.length) {
    return <LoadFailed message={explain(state.error)} onRetry={() => void actions.refetch()} />
  }

  // The field for a reply lies below the post but is no reply. Rows without a depth count here,
  // which is why the order's controls also wait for isLoading to end.
  const hasReplies = items.some(item => depthOf(item) > 0 && item.type !== 'replyComposer')
  return (
    <List
      ref={list}
      testID="postThreadList"
      // Whoever writes an answer puts the keyboard away with a tap on the posts behind.
      keyboardShouldPersistTaps={answered ? 'never' : 'handled'}
      data={shown}
      keyExtractor={({key}) => key}
      getItemType={({type}) => type}
      maintainVisibleContentPosition={{disabled: false}}
      onLayout={room.onLayout}
      onContentSizeChange={room.onContentSizeChange}
      refreshing={isRefreshing}
      onRefresh={refresh}
      extraData={[
        isLoading,
        sort,
        view,
        otherItemsVisible,
        threadgateRecord,
        photoLanding,
        anchorProps,
        hasReplies,
      ]}
      renderItem={({item, index}) =>
        item.type === 'threadPost' && item.depth === 0 ? (
          <View collapsable={false}>
            <View
              key={`${item.uri} ${sort}`}
              collapsable={false}
              onLayout={() => {
                // The empty view around this call is laid out with the main post's row. Its key
                // holds the sort, so another order mounts it anew and both calls run again;
                // setting false twice changes nothing.
                late.set(false)
                photoFlightPageReady()
              }}
            />
            <PhotoLandingProvider value={photoLanding}>
              <ThreadItemAnchor item={item} {...anchorProps} />
            </PhotoLandingProvider>
            {hasReplies && !isLoading && (
              <ThreadOrder sort={sort} view={view} onSort={setSort} onView={setView} />
            )}
            <View style={a.px_lg}>
              <WaitingPosts under={item.uri} faceWidth={AVATAR} />
            </View>
          </View>
        ) : (
          <LaterRow
            whole
            isUrgent={item.type !== 'threadPost' || index < AT_ONCE}
            height={list.current?.getLayout(index)?.height}
          >
            <ThreadRow
              item={item}
              index={index}
              threadgateRecord={threadgateRecord}
              otherItemsVisible={otherItemsVisible}
              onPressReply={onPressReply}
            />
          </LaterRow>
        )
      }
      ListFooterComponent={
        <>
          <Footer
            thread={thread}
            hasReplies={hasReplies}
            hasReplyBar={hasReplyBar}
            height={room.height}
          />
          {answered && <RoomForReply key={answered} list={list} answered={answered} />}
        </>
      }
    />
  )
}

interface FooterProps extends Pick<Props, 'thread' | 'hasReplyBar'> {
  hasReplies: boolean
  height: number
}

function Footer({thread: {state, data, actions}, hasReplies, hasReplyBar, height}: FooterProps) {
  const {t} = useLingui()
  const {text_contrast_medium, border_contrast_low} = useTheme().atoms
  // The bar lies over the end of the list, so its height is added for the last row to scroll clear
  // of it.
  const bottom = useBottomBarOffset(24) + (hasReplyBar ? REPLY_BAR_HEIGHT : 0)
  const deleted = useDeletedPosts()
  // A deleted post may still be among the items. Without any other post there, a line about
  // missing replies would stand below nothing.
  const isThere = data.items.some(item => item.type === 'threadPost' && !deleted.has(item.uri))
  // While loading it isn't known yet whether there are replies. After an error it isn't either, so
  // the message below goes before this text.
  const isQuiet = !state.isLoading && !hasReplies && isThere
  return (
    <View style={{minHeight: height, paddingBottom: bottom}}>
      {state.error ? (
        <ErrorMessage
          isPart
          message={explain(state.error) ?? t`The replies could not be loaded.`}
          onPressTryAgain={() => void actions.refetch()}
        />
      ) : (
        isQuiet && (
          <View style={[a.border_t, border_contrast_low, a.px_xl, {paddingVertical: 40}]}>
            <Text style={[a.text_md, a.text_center, text_contrast_medium]}>
              {hasReplyBar ? t`No replies yet. Be the first to write one.` : t`No replies yet`}
            </Text>
          </View>
        )
      )}
    </View>
  )
}
