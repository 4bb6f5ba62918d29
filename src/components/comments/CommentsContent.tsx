/*
 * Lays out the comments of a post above a composer, inside an island or in a scroll view of its
 * own. `useCommentsThread` delivers the thread, and `rows` turns it into comments and placeholders
 * for those not loaded yet. Opening a placeholder runs `onReveal`, whose result is drawn in its
 * place. `replyTo` joins the two halves: a row sets it, the composer reads it, and cancelling or
 * sending clears it.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useContext, useState} from 'react'
import {type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import {Button, ButtonText} from '@/components/Button/Button'
import {IslandContext} from '@/components/island/context'
import {useIslandFoot} from '@/components/island/grow'
import {IslandWholeList} from '@/components/island/WholeList'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import type {ReadMoreItem as More, ThreadPostItem} from '@/state/queries/usePostThread/types'
import {CommentComposer} from './CommentComposer'
import {CommentRow} from './CommentRow'
import {ReadMoreItem} from './ReadMoreItem'
import {type CommentItem, useCommentsThread} from './thread'

type ScrollHandler = (event: NativeSyntheticEvent<NativeScrollEvent>) => void

interface Props {
  postUri: string
  post: PostView
  contentHeight: number
  isFullScreen?: boolean
  onDisableDrag?: (disabled: boolean) => void
  onScroll?: ScrollHandler
  /** As the keyboard reports it: 0 when hidden, else below 0. */
  keyboardHeight?: SharedValue<number>
  autoFocusComposer?: boolean
}

/** The discussion under a post, for a sheet over whatever shows it. */
export function CommentsContent({
  postUri,
  contentHeight,
  onDisableDrag,
  onScroll,
  keyboardHeight,
  autoFocusComposer,
}: Props) {
  const {t} = useLingui()
  const island = useContext(IslandContext)
  const foot = useIslandFoot()
  const {threadQuery, threadData, reveal} = useCommentsThread(postUri)
  // Found comments by the key of the placeholder they replace. Being apart from `threadData`, they
  // outlast a refetch as long as that key stays the same.
  const [revealed, setRevealed] = useState<ReadonlyMap<string, CommentItem[]>>(new Map())
  const [replyTo, setReplyTo] = useState<ThreadPostItem>()
  // The sign is turned: a keyboard reported as -300 gives a padding of 300, which lifts the
  // composer above it.
  const raised = useAnimatedStyle(() => ({
    // An island rises over the keyboard by itself.
    paddingBottom: island ? 0 : -(keyboardHeight?.get() ?? 0),
  }))

  // A found comment at depth 1 under a placeholder at depth 3 lands at 1 + 3 - 1 = 3, the
  // placeholder's own level. If `reveal` rejects, nothing is stored and the placeholder stays.
  const onReveal = async (item: More) => {
    const found = await reveal(item)
    // They were counted from the post that was asked for.
    const placed = found.map(one => ({...one, depth: one.depth + item.depth - 1}))
    // A new map, since React would ignore the same one changed in place. Building on `before`
    // keeps the results of two reveals that overlap.
    setRevealed(before => new Map(before).set(item.key, placed))
  }
  // Drops the post itself, at depth 0, and whatever stands above it. Placeholders stay at any
  // depth.
  const comments = threadData?.items.filter(item => item.type === 'readMore' || item.depth > 0)
  const rows = (items: CommentItem[]): ReactNode[] =>
    items.flatMap(item => {
      if (item.type === 'threadPost')
        return <CommentRow key={item.key} item={item} onReply={setReplyTo} />
      // Found items may hold placeholders again, hence the recursion. An empty result is still
      // truthy, so a placeholder that yields nothing disappears.
      const found = revealed.get(item.key)
      return found ? rows(found) : <ReadMoreItem key={item.key} item={item} onReveal={onReveal} />
    })

  // The order of cases counts: comments at hand stay visible even if a later refetch fails, and
  // the loader shows only with neither data nor error.
  const list = (
    <View style={[a.px_lg, a.pb_lg]}>
      {comments?.length ? (
        rows(comments)
      ) : threadQuery.isError ? (
        <Notice text={cleanError(threadQuery.error)}>
          <Button
            label={t`Load the comments again`}
            size="small"
            color="secondary"
            onPress={() => void threadQuery.refetch()}
          >
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </Notice>
      ) : threadData ? (
        <Notice text={t`No comments yet. Say the first word.`} />
      ) : (
        <View style={[a.align_center, a.p_3xl]}>
          <Loader size="lg" />
        </View>
      )}
    </View>
  )
  return (
    <Animated.View style={[island ? a.flex_1 : {height: contentHeight}, raised]}>
      <View style={a.flex_1}>
        {island ? (
          <IslandWholeList index={0}>{list}</IslandWholeList>
        ) : (
          <ScrollView
            scrollEventThrottle={16}
            keyboardShouldPersistTaps="handled"
            onScroll={event => {
              // Once the list is scrolled by more than 1, a downward drag has to scroll it back
              // rather than move the sheet.
              onDisableDrag?.(event.nativeEvent.contentOffset.y > 1)
              onScroll?.(event)
            }}
          >
            {list}
          </ScrollView>
        )}
      </View>
      <Animated.View style={foot}>
        <CommentComposer
          postUri={postUri}
          replyTo={replyTo}
          onCancelReply={() => setReplyTo(undefined)}
          onSent={() => setReplyTo(undefined)}
          autoFocus={autoFocusComposer}
        />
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
