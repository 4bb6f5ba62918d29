/*
 * Lists the comments under a post, with the composer below them. It begins small, with a capped
 * thread and a few rows, and isBegun lifts both limits a frame after the first rows are there. The
 * items of the thread lose the post itself, take in the replies that were revealed, and have the
 * reader's own new comments moved up before they are drawn. The comment being answered is shared
 * state: a row sets it, and the composer shows, cancels and sends it. The scroll position is
 * reported through onDisableDrag, so that a sheet around the list knows when not to be dragged.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useContext, useEffect, useState} from 'react'
import {View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {afterFrame} from '@/base/after-frame'
import {Button, ButtonText} from '@/components/Button/Button'
import {WaitingPosts} from '@/components/composer/unsent/WaitingPosts'
import {IslandContext} from '@/components/island/context'
import {useIslandFoot} from '@/components/island/grow'
import {IslandList} from '@/components/island/WholeList'
import {Loader} from '@/components/Loader/Loader'
import {LaterRow} from '@/components/posts/LaterRow'
import {explain} from '@/components/posts/thread/explain'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {freshFirst, withRevealed} from '@/state/posts/comments/order'
import {type CommentItem, READ_MORE, useCommentsThread} from '@/state/posts/comments/thread'
import {useAnswered, useForgetEmptyComment} from '@/state/posts/comments/unsent'
import {getThreadgateRecord} from '@/state/posts/queries/thread/traversal'
import type {ReadMoreItem as More} from '@/state/posts/queries/thread/types'
import {useSession} from '@/state/session'
import {CommentComposer} from './CommentComposer'
import {AVATAR, CommentRow} from './CommentRow'
import {ReadMoreItem} from './ReadMoreItem'

/** The first comments are read while the others are drawn, which have the room of a short one until then. */
const AT_ONCE = 3
/** The list measures whatever it is given: its first frame gets these alone, and waits for no others. */
const IN_FIRST_FRAME = 4
/** Most posts have no more comments: these are judged once, and their rows need not be drawn anew. */
const BEFORE_FIRST_FRAME = 30
/**
 * The height that LaterRow is given for a row, whatever the comment in it will really need.
 */
const ROW_HEIGHT = 88

interface Props {
  postUri: string
  post: PostView
  /**
   * Counts only outside an island; within one the content stretches to fill what there is.
   */
  contentHeight: number
  isFullScreen?: boolean
  /** The comments are scrolled away from their top, or are back there. */
  onDisableDrag?: (disabled: boolean) => void
  /** As the keyboard reports it: 0 when hidden, else below 0. */
  keyboardHeight?: SharedValue<number>
  autoFocusComposer?: boolean
}

/**
 * Stands at module level, so the scroll worklet has a function to schedule even when the caller
 * gives none.
 */
const noop = () => {}
const ROOM = {...a.px_lg, ...a.pt_sm, ...a.pb_lg}

/** The discussion under a post, for a sheet over whatever shows it. */
export function CommentsContent({
  postUri,
  post,
  contentHeight,
  onDisableDrag = noop,
  keyboardHeight,
  autoFocusComposer,
}: Props) {
  const {t} = useLingui()
  const island = useContext(IslandContext)
  const foot = useIslandFoot()
  // Turns true once and never back. It lifts the cap on the thread and on the rows, and it decides
  // when an empty thread may be called empty.
  const [isBegun, setBegun] = useState(false)
  const {threadQuery, threadData, reveal} = useCommentsThread(
    postUri,
    isBegun ? undefined : BEFORE_FIRST_FRAME,
  )
  // The replies found for each pressed row, by the key of that row. Each change makes a new Map,
  // as React would not notice one that was altered in place.
  const [revealed, setRevealed] = useState<ReadonlyMap<string, CommentItem[]>>(new Map())
  const {currentAccount} = useSession()
  // Fixed when the comments are opened, and kept as ISO text so that it can be compared with
  // createdAt.
  const [openedAt] = useState(() => new Date().toISOString())
  const [replyTo, setReplyTo] = useAnswered(postUri)
  useForgetEmptyComment(postUri)
  // The keyboard's height comes in as 0 or below, so the sign is turned: at -300 the padding is
  // 300.
  const raised = useAnimatedStyle(() => ({
    // An island rises over the keyboard by itself.
    paddingBottom: island ? 0 : -(keyboardHeight?.get() ?? 0),
  }))

  // The error ends here in a toast, so the promise resolves and the row that waits for it is
  // freed. The map is left as it was, and the read-more row stays to be pressed again.
  const onReveal = async (row: More) => {
    try {
      const found = await reveal(row)
      // Builds on the latest map and not on the one of this drawing, so two rows revealed at the
      // same time don't wipe out each other.
      setRevealed(before => new Map(before).set(row.key, found))
    } catch (error) {
      Toast.showError(error, explain(error) ?? t`The comments could not be loaded.`)
    }
  }
  // The reader's own comment, written since the comments were opened. The times are compared as
  // text, which orders them rightly while both are ISO times in UTC: 10:00:05.000Z comes after
  // 10:00:00.000Z of the same day. When signed out there is no did to match, so nothing is fresh.
  const isFresh = (item: CommentItem) =>
    item.type === 'threadPost' &&
    item.value.post.author.did === currentAccount?.did &&
    (item.value.post.record as Post).createdAt >= openedAt
  // Depth 0 is the post itself and what lies below 0 stands above it; neither belongs among its
  // comments. Read-more rows stay at whatever depth.
  const comments = threadData?.items.filter(item => item.type === 'readMore' || item.depth > 0)
  // Revealed replies go in first, so that a fresh one among them can be moved up as well. Until
  // the thread is loaded this is undefined, which is not the same as an empty list.
  const rows = comments && freshFirst(withRevealed(comments, revealed), isFresh)
  // The effect depends on this flag and not on rows, which is a new array at each drawing and
  // would start the wait over each time. An empty list counts as there too.
  const isThere = Boolean(rows)
  useEffect(() => (isThere ? afterFrame(() => setBegun(true)) : undefined), [isThere])
  const threadgateRecord = threadData?.threadgate && getThreadgateRecord(threadData.threadgate)
  const isClosed = Boolean(post.viewer?.replyDisabled)

  /** The thread was loaded anew with the comment; rows that were opened around it are asked for again. */
  const onSent = () => {
    // Undefined when the post itself was answered; no opened row matches then, and nothing is
    // asked for again.
    const parent = replyTo?.uri
    for (const [key, found] of revealed) {
      // Replying to comment A matches the row opened under A by its key. Replying to B, which was
      // itself revealed there, matches because B is among the found items.
      const isAround = key === READ_MORE + parent || found.some(item => item.key === parent)
      if (isAround)
        reveal({key}).then(
          again => {
            // An empty answer is passed over, so that replies already on the screen don't vanish.
            if (again.length) setRevealed(before => new Map(before).set(key, again))
          },
          // What was opened before stays.
          () => {},
        )
    }
  }

  // Shown in place of rows: an error with a button to retry, a word that there are none, or the
  // loader. A thread that came back empty still shows the loader until isBegun, as only the capped
  // reading has been seen by then.
  const noRows = threadQuery.isError ? (
    <Notice text={explain(threadQuery.error) ?? t`The comments could not be loaded.`}>
      <Button
        label={t`Load the comments again`}
        size="small"
        color="secondary"
        onPress={() => void threadQuery.refetch()}
      >
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
    </Notice>
  ) : threadData && isBegun ? (
    <Notice
      text={
        isClosed ? t`You can’t reply to this post` : t`No comments yet. Be the first to write one.`
      }
    />
  ) : (
    <View style={[a.align_center, a.p_3xl]}>
      <Loader size="lg" />
    </View>
  )
  // Holds what was last reported, on the side where the worklet runs, so scrolling does not call
  // back at each event.
  const wasAway = useSharedValue(false)
  return (
    <Animated.View style={[island ? a.flex_1 : {height: contentHeight}, raised]}>
      <View style={a.flex_1}>
        <IslandList
          data={isBegun ? rows : rows?.slice(0, IN_FIRST_FRAME)}
          keyExtractor={item => item.key}
          renderItem={({item, index}) => (
            <LaterRow isUrgent={index < AT_ONCE} height={ROW_HEIGHT} whole>
              {item.type === 'threadPost' ? (
                <CommentRow item={item} threadgateRecord={threadgateRecord} onReply={setReplyTo} />
              ) : (
                <ReadMoreItem item={item} onReveal={onReveal} />
              )}
            </LaterRow>
          )}
          ListHeaderComponent={<WaitingPosts under={postUri} faceWidth={AVATAR} />}
          ListEmptyComponent={noRows}
          contentContainerStyle={ROOM}
          onBodyScroll={({contentOffset}) => {
            'worklet'
            // Offsets of 0, 5, 40 and 0 report just twice: true at 5, and false at the last 0. A
            // pull beyond the top is below 0 and counts as being at the top.
            const isAway = contentOffset.y > 1
            if (isAway === wasAway.get()) return
            wasAway.set(isAway)
            // The handler runs as a worklet, so a plain function has to be scheduled on the React
            // Native thread.
            scheduleOnRN(onDisableDrag, isAway)
          }}
        />
      </View>
      <Animated.View style={foot}>
        {!isClosed && (
          <CommentComposer
            postUri={postUri}
            post={post}
            replyTo={replyTo}
            onCancelReply={() => setReplyTo(undefined)}
            onSent={onSent}
            autoFocus={autoFocusComposer}
          />
        )}
      </Animated.View>
    </Animated.View>
  )
}

function Notice({text, children}: {text: string; children?: ReactNode}) {
  const {atoms} = useTheme()
  return (
    <View style={[a.align_center, a.gap_md, a.p_3xl]}>
      <Text style={[a.text_center, atoms.text_contrast_medium]}>{text}</Text>
      {children}
    </View>
  )
}
