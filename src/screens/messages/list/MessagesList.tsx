/*
 * Draws a conversation from the rows and actions of useChatActions, so one list serves both
 * backends. useFollowing keeps the scroll position: it is told of scrolling, content size and the
 * heights of list and foot, and gives back the list's opacity and the state of the button to the
 * end. The foot lies over the lower edge of the list, and its measured height passes through a
 * store to a spacer after the last row. Rows reach the answering and forwarding state held here
 * through the contexts around the list.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, type RefObject, useEffect, useImperativeHandle, useState} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedRef, useAnimatedStyle} from 'react-native-reanimated'
import type {MessageView} from '@/atproto/lexicon/chat'
import {createStore, type Store, useStore} from '@/base/store'
import {useStable} from '@/base/useStable'
import {Error as LoadError} from '@/components/List/Error'
import {List, type ListRef} from '@/components/List/List'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import {getMirvakWebSocketClient} from '@/lib/api/mirvak/socket'
import type {ConvoItem} from '@/lib/messages/items'
import {isDeletedAccount} from '@/lib/strings/handles'
import {useAppState} from '@/platform/app-state'
import {useKeptPlace} from '@/platform/kept-place'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useDraftAgain, useMessageDraft} from '@/state/messages/MessageDrafts'
import {useNetworkConvoOptional} from '@/state/messages/network/provider'
import {useMirvakTyping} from '@/state/messages/own/hooks'
import {useOwnConvoPart} from '@/state/messages/own/provider'
import {useSession} from '@/state/session'
import {ChatComposer} from '../composer/ChatComposer'
import {ForwardPicker} from '../forward/ForwardPicker'
import {useConversationSurface} from '../head/surface'
import {type Member, MessageChatProvider} from '../message/context'
import {ChatDisabled} from '../reports/ChatDisabled'
import {TypingBubble} from '../typing/TypingBubble'
import {useVoiceStopsWithScreen} from '../voice/useStopWithScreen'
import {Arrivals} from './Arrivals'
import {useAcceptOverride} from './accept-override'
import {BlockedLine, GoneLine} from './BlockedLine'
import {ConversationFooter} from './ConversationFooter'
import {type ChatActions, useChatActions} from './chat-actions'
import {getFooterState} from './footer-state'
import {MessageRowsProvider, RenderItem, Top} from './rows'
import {ToTheEnd} from './ToTheEnd'
import {useComposerApi} from './useComposerApi'
import {listOf, useFollowing} from './useFollowing'
import {useMessageChatValue} from './useMessageChatValue'
import {useQuotesAhead} from './useQuotesAhead'
import {useScrollToMessage} from './useScrollToMessage'
import {useUnreadDivider} from './useUnreadDivider'

/** For what stands outside of the list and leads into it. */
export interface MessagesListHandle {
  scrollToMessage: (id: string) => void
}

interface Props {
  ref?: RefObject<MessagesListHandle | null>
  /** Held by the page: the list has settled at its end for the first time. Nothing here is drawn for it. */
  hasScrolled: Store<boolean>
  /**
   * Has an effect only once a member other than the viewer is known, as BlockedLine needs somebody
   * to show.
   */
  blocked: boolean
  isGroupChat: boolean
  groupMembers?: readonly Member[]
}

const FOOT_GAP = 8
const STARTS_AT_END = {startRenderingFromBottom: true}
/** The list itself would begin with the top of the last message, over whose end the field may lie. */
const PAST_LAST_MESSAGE = {viewOffset: 10_000_000}
/**
 * This and the two functions below stand outside the component, so the list gets the same ones at
 * each draw.
 */
const renderItem = ({item}: {item: ConvoItem}) => <RenderItem item={item} />
const keyOf = ({key}: ConvoItem) => key
/**
 * The list reuses views among rows of one type. A message with an embed is 'message-more' and a
 * plain one 'message-words', so neither is rebuilt from the other; a pending message shares the
 * type of a sent one.
 */
const typeOf = (item: ConvoItem) =>
  item.type === 'message' || item.type === 'pending-message'
    ? `message-${item.message.embed ? 'more' : 'words'}`
    : item.type

export function MessagesList({ref, hasScrolled, blocked, isGroupChat, groupMembers}: Props) {
  const {t} = useLingui()
  const userDid = useSession().currentAccount?.did ?? ''
  const chatActions = useChatActions()
  const convoState = useNetworkConvoOptional()
  const own = useOwnConvoPart(({status, convo}) => ({status, convo}))
  const {hasAcceptOverride} = useAcceptOverride()
  const {headSpace = 0, renderComposer} = useConversationSurface()
  const {bottom} = useSafeAreaInsets()
  const {items, isFetchingHistory, isActive, error} = chatActions
  // The own conversation's id comes first, and the network's is used only where there is none.
  const convoId = own?.convo?.id ?? convoState?.convo?.id ?? ''
  const members = useMembers(groupMembers)

  const list = useAnimatedRef()
  // So much the foot takes without its field.
  const [footerHeight] = useState(() => createStore(bottom + FOOT_GAP))
  // Follows the newest row by its key as well as the number of rows, since older pages change the
  // number but not the last key.
  const follow = useFollowing({
    list: list as never,
    count: items.length,
    newest: items.at(-1)?.key,
    isFetchingHistory,
    isComplete: useQuotesAhead(items),
    hasScrolled,
    onNearTop: () => void chatActions.fetchMessageHistory?.(),
  })
  useKeptPlace(() => listOf(list as never), items)
  useVoiceStopsWithScreen()
  useFirstPage(chatActions)
  useMissed(follow.expectMany)
  // Where there is an own conversation its count is taken even while it is undefined; the
  // network's count doesn't step in.
  const unreadDividerKey = useUnreadDivider(
    items,
    own ? own.convo?.unreadCount : convoState?.convo?.unreadCount,
    userDid,
  )
  const {highlighted, scrollToMessage, onBeginDrag} = useScrollToMessage(list as never, chatActions)
  // Gives the page the same scrollToMessage that the rows use for quoted messages, so both ways of
  // jumping share one highlight.
  useImperativeHandle(ref, () => ({scrollToMessage}), [scrollToMessage])

  const {replyingTo, setReplyingTo} = useReplying(convoId)
  const onReply = useStable((message: MessageView) => setReplyingTo(message))
  // The message being forwarded; while it is set the picker is visible, and dismissing the picker
  // clears it.
  const [forwarded, setForwarded] = useState<MessageView>()
  const onForward = useStable((message: MessageView) => setForwarded(message))
  // isRequest comes from the same getFooterState call that the foot makes, so the rows and the
  // foot agree on whether this is still a request.
  const {chat, dialogs} = useMessageChatValue({
    chatActions,
    convoId,
    userDid,
    members,
    isRequest: getFooterState(convoState, chatActions, own, hasAcceptOverride) === 'request',
    isGroupChat,
    onWatch: follow.onWatch,
  })
  const expectOwn = useStable(follow.expectOwn)
  const api = useComposerApi({chatActions, convoId, replyingTo, setReplyingTo}, expectOwn)

  const {reveal} = follow
  // It may be open already when one comes here.
  const {height: keyboard} = useReanimatedKeyboardAnimation()
  // The foot already pads itself by the bottom inset, which the keyboard covers when open, so the
  // inset is taken off here. With a keyboard of 336 and an inset of 34 the view rises by 302; with
  // the keyboard closed, 0 − 34 is held at 0. Math.abs makes the sign of the reported height
  // irrelevant.
  const lifted = useAnimatedStyle(() => ({
    paddingBottom: Math.max(0, Math.abs(keyboard.get()) - bottom),
  }))
  // The list is laid out while still transparent, and useFollowing decides when it shows. The
  // loader lies outside this view and isn't hidden with it.
  const revealed = useAnimatedStyle(() => ({opacity: reveal.get()}))
  // In a group this is merely the first member who isn't the viewer, which is why isGone below
  // also asks that it be no group.
  const other = members.find(({did}) => did !== userDid)
  // Only a first load counts: once there are rows, fetching older ones shows in the list's header
  // instead.
  const isWaiting = !items.length && isFetchingHistory
  // Without a row it would be laid out several times for nothing.
  const [hasList, setHasList] = useState(!isWaiting)
  // Set during drawing, so React draws again at once with the list in place, and the check on
  // hasList stops a second round. It isn't set back, so a list that empties later stays mounted.
  if (!hasList && !isWaiting) setHasList(true)

  // Returns only after all the hooks above, because React needs them called in the same order at
  // each draw.
  if (error) {
    return (
      <View style={[a.flex_1, a.justify_center]}>
        <LoadError title={t`This chat could not be opened`} onRetry={error.retry} />
      </View>
    )
  }
  return (
    <MessageChatProvider value={chat}>
      <Arrivals items={items} />
      <Animated.View style={[a.flex_1, lifted]}>
        <View style={a.flex_1}>
          {isWaiting && (
            <View style={[a.absolute, a.inset_0, a.align_center, a.justify_center]}>
              <Loader size="xl" />
            </View>
          )}
          <MessageRowsProvider
            value={{
              onReply,
              onForward,
              onScrollToMessage: scrollToMessage,
              highlightedMessageId: highlighted,
              unreadDividerKey,
              isGroupChat,
              groupMembers,
            }}
          >
            <ScrollProvider
              onBeginDrag={onBeginDrag}
              onScroll={follow.onScroll}
              onEndDrag={follow.onEndDrag}
            >
              <Animated.View
                style={[a.flex_1, revealed]}
                onLayout={event => follow.onLayoutHeight(event.nativeEvent.layout.height)}
              >
                {hasList && (
                  <List
                    ref={list as never as RefObject<ListRef<ConvoItem>>}
                    testID="messagesList"
                    recycles
                    data={items}
                    keyExtractor={keyOf}
                    getItemType={typeOf}
                    renderItem={renderItem}
                    headerOffset={headSpace}
                    maintainVisibleContentPosition={STARTS_AT_END}
                    initialScrollIndexParams={PAST_LAST_MESSAGE}
                    keyboardShouldPersistTaps="handled"
                    keyboardDismissMode="interactive"
                    onContentSizeChange={follow.onContentSizeChange}
                    ListHeaderComponent={
                      <Top isLoading={isFetchingHistory && items.length > 0} oldest={items[0]} />
                    }
                    ListFooterComponent={<End height={footerHeight} />}
                  />
                )}
              </Animated.View>
            </ScrollProvider>
          </MessageRowsProvider>
          <View pointerEvents="box-none" style={[a.absolute, a.left_0, a.right_0, a.bottom_0]}>
            <ToTheEnd
              isShown={follow.showScrollToBottom}
              hasNew={follow.hasPill}
              onPress={follow.scrollToEnd}
            />
            <View
              pointerEvents="box-none"
              onLayout={({nativeEvent: {layout}}) => {
                // Written to a store and not to state, so a field that grows by a line redraws the
                // spacer in End and not the whole list. useFollowing is told after that, as the
                // same height moves the end of the content.
                footerHeight.set(layout.height)
                follow.onFooterHeight(layout.height)
              }}
              style={{paddingBottom: bottom + FOOT_GAP}}
            >
              <Foot
                chatActions={chatActions}
                blocked={blocked ? other : undefined}
                isGone={!isGroupChat && !!other && isDeletedAccount(other)}
              >
                {isActive && (renderComposer?.(api) ?? <ChatComposer api={api} />)}
              </Foot>
            </View>
          </View>
        </View>
      </Animated.View>
      {dialogs}
      <ForwardPicker
        visible={!!forwarded}
        message={forwarded}
        onDismiss={() => setForwarded(undefined)}
      />
    </MessageChatProvider>
  )
}

/** The message that is answered: the one that was chosen last, or what the draft was about. */
function useReplying(convoId: string) {
  // Holds the choice made on this screen over the draft's. The choice is wrapped in an object, so
  // that {message: undefined}, an answer that was called off, differs from undefined, where
  // nothing was chosen yet and the draft still counts.
  const {draft, keep} = useMessageDraft(convoId)
  const [chosen, setChosen] = useState<{message?: MessageView}>()
  const replyingTo = chosen ? chosen.message : draft.replyingTo
  useDraftAgain(convoId, now => {
    // Compared by id, since the draft may hold another object for the same message. Only a real
    // change is drawn.
    if (now.replyingTo?.id !== replyingTo?.id) setChosen({message: now.replyingTo})
  })
  return {
    replyingTo,
    setReplyingTo(message?: MessageView) {
      // Most messages answer none: nothing is drawn for that.
      if (message !== replyingTo) setChosen({message})
      // Kept in the draft even if nothing was drawn, so the draft follows each call, including the
      // one that clears the answer.
      keep({replyingTo: message})
    },
  }
}

interface FootProps {
  chatActions: ChatActions
  /** Nobody can write to them, nor they to anybody here. */
  blocked?: Member
  isGone: boolean
  children: ReactNode
}

/** The field, or why there is none. */
function Foot({chatActions, blocked, isGone, children}: FootProps) {
  // The order of the checks matters: a deleted account is named as such even if it is also
  // blocked, and both come before a disabled chat. ConversationFooter, with its own cases, is
  // reached only after these.
  const convoState = useNetworkConvoOptional()
  // The selector returns a constant, so this tells only whether there is an own conversation and
  // gives no reason to redraw when its content changes. A disabled network chat doesn't close the
  // field of an own one.
  const isOwn = useOwnConvoPart(() => true)
  const {hasAcceptOverride} = useAcceptOverride()
  if (isGone) return <GoneLine />
  if (blocked) return <BlockedLine other={blocked} />
  if (!isOwn && convoState?.status === 'disabled') return <ChatDisabled />
  return (
    <ConversationFooter
      convoState={convoState}
      chatActions={chatActions}
      hasAcceptOverride={hasAcceptOverride}
    >
      {children}
    </ConversationFooter>
  )
}

/** Who types, and the room that the field takes over the last message. As the field grows, this alone is drawn. */
function End({height}: {height: Store<number>}) {
  // Reads the store itself, so a new height redraws only this. The 10 is the gap between the last
  // message and the foot: a foot of 92 leaves a spacer of 102.
  return (
    <View>
      <MirvakTypingIndicator />
      <View style={{height: useStore(height) + 10}} />
    </View>
  )
}

export function MirvakTypingIndicator() {
  const {isAnyoneTyping} = useMirvakTyping()
  return isAnyoneTyping ? (
    <View style={{paddingHorizontal: 12, paddingTop: 10}}>
      <TypingBubble />
    </View>
  ) : null
}

/**
 * One shared array, so that having no members yet doesn't look like a new list at each draw.
 */
const NOBODY: Member[] = []

/**
 * Members handed in for a group win, then the network's, then the own backend's.
 */
function useMembers(groupMembers?: readonly Member[]): readonly Member[] {
  const own = useOwnConvoPart(({convo}) => convo?.members)
  const network = useNetworkConvoOptional()?.convo?.members
  // The network's records tell of blocks, too.
  return groupMembers ?? network ?? own ?? NOBODY
}

/** The network's chat waits to be asked for its first page; the own one reads it as it opens. */
function useFirstPage({backend, isActive, fetchMessageHistory}: ChatActions) {
  // Not by its rows: what was never sent stands there before anything is read.
  const isWaiting = backend === 'network' && isActive
  // Runs when the network chat becomes active, and again if it stops being so and returns. The
  // action is left out of the dependencies, since networkActions passes on whatever the state
  // holds, and a new function there must not ask for another page.
  useEffect(() => {
    if (isWaiting) void fetchMessageHistory?.()
  }, [isWaiting])
}

/** Whoever comes back, or is connected again, may find more than a screen of new messages. */
function useMissed(expectMany: () => void) {
  // Also true at the first draw with the app in front, so opening the conversation counts as
  // coming back.
  const isInFront = useAppState() === 'active'
  const expect = useStable(expectMany)
  useEffect(() => {
    if (isInFront) expect()
  }, [isInFront, expect])
  // The arrow returns what onStateChange gives, which React then runs as the cleanup; with braces
  // and no return the listener would outlive the screen.
  useEffect(
    () =>
      getMirvakWebSocketClient().onStateChange(state => {
        if (state === 'connected') expect()
      }),
    [expect],
  )
}
