/*
 * Draws one row of a conversation. It first sorts out what is not an ordinary message (system
 * lines, deleted ones, those of blocked people) and gives each a plain line of text. The rest
 * become bubbles that can be swiped and held, with the sender's face and name in groups, reactions
 * below, and time and receipt at the end of a run. The neighbours in the item decide how the
 * bubbles join, and the chat context tells who is reading and which backend serves the chat.
 */
import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View, type ViewProps} from 'react-native'
import Animated, {Keyframe} from 'react-native-reanimated'
import type {MessageView} from '@/atproto/lexicon/chat'
import {ArrowShareRight_Stroke2_Corner2_Rounded as Forwarded} from '@/components/icons/ArrowShareRight'
import {useReading} from '@/components/kit/reading'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {Text} from '@/components/Text/Text'
import {ACCENT, atoms as a, useTheme} from '@/components/theme'
import {blockedWords} from '@/lib/messages/preview'
import {isDeletedMessage, isSystemMessage, joins} from '@/lib/messages/runs'
import {getMirvakExtensions} from '@/lib/messages/view'
import {MessageEmbeds} from '../embeds/MessageEmbeds'
import {ActionsWrapper} from './ActionsWrapper'
import {BubbleRunProvider} from './BubbleShell'
import {type Member, useMessageChat} from './context'
import {BUBBLE_SHARE, BUBBLE_STACK_GAP} from './look'
import {MessageItemMetadata, type MessageItemOf} from './MessageItemMetadata'
import {MirvakEnhancedReactionsDisplay} from './Reactions'
import {MirvakReadReceiptIndicator} from './ReadReceipt'
import {useNameOf} from './ReplyQuote'
import {SwipeToReply} from './SwipeToReply'
import {systemText} from './system-text'
import {TextBubble} from './TextBubble'

interface Props {
  item: MessageItemOf
  onReply: (message: MessageView) => void
  onForward: (message: MessageView) => void
  /** Leads to another message of the conversation. */
  onScrollToMessage: (id: string) => void
  /** Somebody was led here: its ground glows for a moment. */
  isHighlighted: boolean
  isGroupChat: boolean
  groupMembers?: readonly Member[]
}

/**
 * Size of the sender's face. The width of the bubbles and the indents of name and metadata are
 * reckoned from it. The gap of 6 beside it is written out in three places, which must change
 * together.
 */
const FACE = 28

/** One message of a conversation, with all that stands around its bubble. */
export function MessageItem(props: Props) {
  const {message} = props.item
  const {isUnheard} = useMessageChat()
  // The order matters: a system message is drawn as such before its sender is looked at, and a
  // deleted one shows as deleted even if its sender is blocked.
  if (isSystemMessage(message)) return <SystemLine {...props} />
  // The type stands before the spread, so it only fills in where the message brings none of its
  // own.
  if (isDeletedMessage({$type: 'chat.zudi.convo.defs#messageView', ...message})) {
    return <DeletedLine senderDid={message.sender.did} />
  }
  // useMessageChatValue gives isUnheard for group chats only. Elsewhere it is undefined, the call
  // yields undefined, and the message is drawn as usual.
  if (isUnheard?.(message.sender.did)) return <BlockedLine />
  return <Spoken {...props} />
}

function Spoken({
  item,
  onReply,
  onForward,
  onScrollToMessage,
  isHighlighted,
  isGroupChat,
  groupMembers,
}: Props) {
  const {message, prevMessage, nextMessage} = item
  const reading = useReading()
  // The bubbles may take a share of the window's width. Where a face stands beside them its 28 are
  // taken off.
  const {width} = useWindowDimensions()
  const {userDid, backend} = useMessageChat()
  const isFromSelf = message.sender.did === userDid
  // Your own messages lie at the end of the line, which is the right in a left-to-right script and
  // the left in a right-to-left one. Own and rtl gives true !== true, so false: the left. The
  // swipe follows it, with -1 from the right and 1 from the left.
  const onPhysicalRight = isFromSelf !== reading.rtl
  // A pending message can't be swiped for a reply and gets the menu of unsent ones.
  const isPending = item.type === 'pending-message'
  const self = {$type: 'chat.zudi.convo.defs#messageView' as const, ...message}
  // Joined to the message above, the row keeps a distance of 2 instead of 10 and leaves out the
  // sender's name.
  const joinsAbove = joins(prevMessage, self)
  // The last of its run carries the face, the metadata and the tail. Only the lowest bubble gets
  // the tail: for a last message with photo and words, the embed has needsTail false and the text
  // bubble true.
  const isLast = !joins(self, nextMessage)
  const {originalEmbed, replyTo, isForwarded} = getMirvakExtensions(message) ?? {}
  // The original embed from the extensions goes before the message's own. With an embed above it
  // the text bubble is told that it joins; without one it is passed undefined, which leaves the
  // matter to the run.
  const hasEmbed = !!(originalEmbed ?? message.embed)
  // True as well when there is neither text nor embed, so that a message never ends up without a
  // bubble. A lone photo gets no text bubble, but a photo sent as a reply does.
  const hasText = !!message.text || !!replyTo || !hasEmbed
  // The pending item itself serves as the failed record, with its retry and remove. A failed
  // message shows its metadata even in the middle of a run.
  const failed = isPending && item.failed ? item : undefined
  // False in a chat of two and for your own messages. Otherwise there is always a member, as
  // findMember makes one up when the list has none, and so the face and its indent stay.
  const sender = isGroupChat && !isFromSelf && findMember(groupMembers, message.sender.did)
  const place = {isFromSelf, onPhysicalRight}
  // Used only outside groups: there Beside adds no view around the column, so the column must
  // choose its own side.
  const side = isFromSelf ? reading.selfEnd : reading.selfStart
  return (
    <SwipeToReply
      dir={onPhysicalRight ? -1 : 1}
      isOff={isPending || backend !== 'own'}
      onReply={() => onReply(message)}
      style={[styles.row, {marginTop: joinsAbove ? 2 : 10}]}
      behind={isHighlighted && <Glow />}
    >
      {sender && !joinsAbove && <SenderName member={sender} />}
      <Beside
        isOn={isGroupChat}
        style={[reading.row, a.align_end, isFromSelf ? a.justify_end : a.justify_start]}
      >
        {sender && (
          <View style={[styles.face, reading.marginEnd(6)]}>
            {isLast && <PreviewableUserAvatar profile={sender} size={FACE} disableHoverCard />}
          </View>
        )}
        <View
          style={[
            {gap: BUBBLE_STACK_GAP, maxWidth: width * BUBBLE_SHARE - (sender ? FACE : 0)},
            !isGroupChat && side,
          ]}
        >
          <ActionsWrapper
            message={message}
            isFromSelf={isFromSelf}
            isPending={isPending}
            failed={failed}
            onReply={() => onReply(message)}
            onForward={() => onForward(message)}
          >
            {isForwarded && <ForwardedLine />}
            <BubbleRunProvider joinsAbove={joinsAbove}>
              {hasEmbed && (
                <MessageEmbeds
                  // A sent photo goes on showing the phone's file; a recycled row begins anew.
                  key={item.key}
                  message={message}
                  isPending={isPending}
                  needsTail={isLast && !hasText}
                  {...place}
                />
              )}
              {hasText && (
                <TextBubble
                  message={message}
                  joinsAbove={hasEmbed || undefined}
                  needsTail={isLast}
                  onScrollToMessage={onScrollToMessage}
                  {...place}
                />
              )}
            </BubbleRunProvider>
          </ActionsWrapper>
          <MirvakEnhancedReactionsDisplay
            message={message}
            convoMembers={groupMembers}
            isFromSelf={isFromSelf}
          />
        </View>
      </Beside>
      {(isLast || failed) && (
        <View
          style={[
            reading.row,
            a.align_center,
            isFromSelf ? a.justify_end : a.justify_start,
            styles.metadata,
            sender ? reading.marginStart(FACE + 6) : undefined,
          ]}
        >
          <MessageItemMetadata item={item} />
          {isFromSelf && backend === 'own' && (
            <MirvakReadReceiptIndicator
              messageId={message.id}
              isPending={isPending}
              isFailed={!!failed}
            />
          )}
        </View>
      )}
    </SwipeToReply>
  )
}

/** Only groups have faces beside the bubbles: elsewhere the row has one view less. */
function Beside({
  isOn,
  style,
  children,
}: {
  isOn: boolean
  style: ViewProps['style']
  children: ReactNode
}) {
  return isOn ? <View style={style}>{children}</View> : children
}

/**
 * Somebody who is not in the list, or a list that isn't there, yields a member with the did and an
 * empty handle.
 */
const findMember = (members: readonly Member[] | undefined, did: string): Member =>
  members?.find(one => one.did === did) ?? {did, handle: ''}

/**
 * Indented by 28 + 6 + 12 = 46: past the face and its gap, and 12 more. The name is looked up by
 * did, so a made-up member works here too.
 */
function SenderName({member}: {member: Member}) {
  const {atoms} = useTheme()
  const reading = useReading()
  const nameOf = useNameOf()
  return (
    <Text
      emoji
      numberOfLines={1}
      style={[
        a.text_xs,
        a.font_semi_bold,
        a.pb_2xs,
        atoms.text_contrast_medium,
        reading.marginStart(FACE + 6 + 12),
      ]}
    >
      {nameOf(member.did)}
    </Text>
  )
}

function ForwardedLine() {
  const {t} = useLingui()
  const {text_contrast_low} = useTheme().atoms
  const reading = useReading()
  return (
    <View style={[reading.row, a.align_center, a.gap_xs, a.px_xs]}>
      <Forwarded size={12} fill={text_contrast_low.color} style={reading.mirror} />
      <Text style={[a.text_xs, text_contrast_low]}>{t`Forwarded`}</Text>
    </View>
  )
}

/**
 * Takes the other useLingui, under the name useI18n, because systemText is handed the translate
 * function and the locale.
 */
function SystemLine({item: {message}, groupMembers}: Props) {
  const {_, i18n} = useI18n()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text
      emoji
      style={[a.text_xs, a.text_center, a.px_2xl, a.py_sm, a.leading_snug, text_contrast_medium]}
    >
      {systemText({_, locale: i18n.locale}, message, groupMembers)}
    </Text>
  )
}

/** Stands where somebody took a message back. */
export function DeletedLine({senderDid}: {senderDid: string}) {
  const {t} = useLingui()
  const {userDid} = useMessageChat()
  return <QuietLine isFromSelf={senderDid === userDid}>{t`This message was deleted`}</QuietLine>
}

/**
 * A component and not a constant element, since the words come through a hook. No side is given,
 * so the line stands at the start.
 */
const BlockedLine = () => <QuietLine>{blockedWords(useI18n())}</QuietLine>

function QuietLine({isFromSelf = false, children}: {isFromSelf?: boolean; children: string}) {
  const {text_contrast_low} = useTheme().atoms
  const reading = useReading()
  return (
    <Text
      style={[
        a.text_sm,
        a.px_lg,
        a.py_sm,
        text_contrast_low,
        isFromSelf ? reading.textEnd : reading.textStart,
      ]}
    >
      {children}
    </Text>
  )
}

/**
 * Percent of the 1500 ms set in Glow: it rises until 300 ms, holds until 1050 and is gone at 1500.
 * useScrollToMessage takes the highlight away after 1500 ms as well; were that shorter, the glow
 * would be cut off.
 */
const glow = new Keyframe({
  0: {opacity: 0},
  20: {opacity: 0.16},
  70: {opacity: 0.16},
  100: {opacity: 0},
})

function Glow() {
  return (
    <Animated.View entering={glow.duration(1500)} style={[StyleSheet.absoluteFill, styles.glow]} />
  )
}

/**
 * The glow rests at opacity 0, so outside its keyframes nothing of it is seen, and it takes no
 * touches.
 */
const styles = StyleSheet.create({
  row: {paddingHorizontal: 12},
  face: {width: FACE, height: FACE},
  metadata: {paddingHorizontal: 4, minHeight: 20},
  glow: {backgroundColor: ACCENT, opacity: 0, pointerEvents: 'none'},
})
