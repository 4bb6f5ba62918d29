/*
 * Draws the rows of a conversation and what stands between and above them: day lines, the unread
 * divider, error rows and the loader. A row gets only its item as a prop; handlers and list-wide
 * state reach it through a context that the list has to provide. Dates are split between two
 * places: a row draws its own only when it has a predecessor from another day, and the date of the
 * oldest row is drawn above the list. Both go through the same day line, so they look alike.
 */
import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {createContext, useContext} from 'react'
import {View} from 'react-native'
import type {AnyMessageView, MessageView} from '@/atproto/lexicon/chat'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ConvoItem} from '@/lib/messages/items'
import {startsDay} from '@/lib/messages/runs'
import {dayName} from '@/lib/messages/times'
import {useTickEveryMinute} from '@/state/device/tick'
import type {Member} from '../message/context'
import {DeletedLine, MessageItem} from '../message/MessageItem'

/** What every row of the list is told. */
interface RowContext {
  onReply: (message: MessageView) => void
  onForward: (message: MessageView) => void
  onScrollToMessage: (id: string) => void
  highlightedMessageId?: string
  /**
   * Compared with an item's key, not with a message id.
   */
  unreadDividerKey?: string
  isGroupChat: boolean
  groupMembers?: readonly Member[]
}

const nothing = () => {}

/**
 * A row outside a provider still draws; its presses then do nothing.
 */
const Rows = createContext<RowContext>({
  onReply: nothing,
  onForward: nothing,
  onScrollToMessage: nothing,
  isGroupChat: false,
})
Rows.displayName = 'MessageRowsContext'
export const MessageRowsProvider = Rows.Provider

/** One row of a conversation. */
export function RenderItem({item}: {item: ConvoItem}) {
  // The two keys stay here and become a comparison for each row. The rest is spread into the
  // message, so a field added to the context reaches it too.
  const {unreadDividerKey, highlightedMessageId, ...row} = useContext(Rows)
  switch (item.type) {
    // Both kinds give the same tree, so a pending message that becomes a sent one under the same
    // key can stay mounted.
    case 'message':
    case 'pending-message':
      return (
        <View>
          <Day item={item} />
          {item.key === unreadDividerKey && <UnreadDivider />}
          <MessageItem item={item} isHighlighted={item.key === highlightedMessageId} {...row} />
        </View>
      )
    // A deleted message keeps its day line, so the first one of a day can go without taking the
    // date along.
    case 'deleted-message':
      return (
        <View>
          <Day item={item} />
          <DeletedLine senderDid={item.message.sender.did} />
        </View>
      )
    case 'error':
      return <MessageListError item={item} />
    // An item of a kind not known here takes up no space.
    default:
      return null
  }
}

/**
 * An error has no message, so there is no date to read from it.
 */
type Dated = Exclude<ConvoItem, {type: 'error'}>

function Day({item: {message, prevMessage}}: {item: Dated}) {
  // The type tag makes the bare message fit the union that `startsDay` takes. A tag that the
  // message already carries wins, as it is spread later.
  const view = {$type: 'chat.zudi.convo.defs#messageView', ...message} as AnyMessageView
  // The oldest row has its date above the list: it would lose it when older ones come, and all would move.
  const isNew = !!prevMessage && startsDay(view, prevMessage)
  return isNew ? <DayLine sentAt={message.sentAt} /> : null
}

/** Above the oldest row: its date, or the loader in the same place. */
export function Top({isLoading, oldest}: {isLoading: boolean; oldest?: ConvoItem}) {
  const sentAt = oldest && oldest.type !== 'error' ? oldest.message.sentAt : undefined
  // The loader's box takes its 50 units whether it spins or not, and the date lies over its bottom
  // edge without a height of its own. Swapping one for the other therefore moves no row.
  return (
    <View>
      <MaybeLoader isLoading={isLoading} />
      {!isLoading && sentAt && (
        <View style={[a.absolute, a.left_0, a.right_0, a.bottom_0]}>
          <DayLine sentAt={sentAt} />
        </View>
      )}
    </View>
  )
}

function DayLine({sentAt}: {sentAt: string}) {
  const {i18n} = useI18n()
  const {text_contrast_medium} = useTheme().atoms
  // The tick draws the line again each minute, so a relative day name doesn't go stale when
  // midnight passes in an open conversation.
  const now = useTickEveryMinute()
  return (
    <Text
      accessibilityRole="header"
      style={[a.text_xs, a.font_semi_bold, a.text_center, a.pt_2xl, a.pb_xs, text_contrast_medium]}
    >
      {dayName(i18n, sentAt, now)}
    </Text>
  )
}

export function UnreadDivider() {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  // Used on both sides: the two lines share the leftover width equally, which keeps the word in
  // the middle whatever its length in a language.
  const rule = [a.flex_1, {height: 1, backgroundColor: palette.contrast_100}]
  return (
    <View style={[reading.row, a.align_center, a.gap_md, a.px_lg, a.pt_lg, a.pb_xs]}>
      <View style={rule} />
      <Text style={[a.text_xs, a.font_semi_bold, atoms.text_contrast_medium]}>
        {t({message: 'New', context: 'Above the first message that was not read yet'})}
      </Text>
      <View style={rule} />
    </View>
  )
}

/** Above the oldest row, while older ones come. It keeps its height, so that nothing jumps. */
export const MaybeLoader = ({isLoading}: {isLoading: boolean}) => (
  <View style={[a.w_full, a.align_center, a.justify_center, {height: 50}]}>
    {isLoading && <Loader size="xl" />}
  </View>
)

/**
 * Only a failed history has words of its own; any other code reads as new messages not arriving.
 * The retry comes with the item, so this row needs to know nothing of what failed.
 */
function MessageListError({item: {code, retry}}: {item: Extract<ConvoItem, {type: 'error'}>}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const reading = useReading()
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[reading.row, a.align_center, a.justify_center, a.gap_md, a.px_lg, a.py_md]}
    >
      <Text style={[a.flex_shrink, a.text_sm, a.leading_snug, text_contrast_medium]}>
        {code === 'historyFailed'
          ? t`Some messages could not be loaded.`
          : t`New messages aren’t coming through.`}
      </Text>
      <Button label={t`Try again`} color="secondary" size="small" onPress={() => retry()}>
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
    </View>
  )
}
