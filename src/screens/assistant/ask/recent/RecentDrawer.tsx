/*
 * Lists the kept conversations by day and lets each be opened by a tap or offered for deletion by
 * a hold. `RecentDrawer` reads the history, groups it and shows a loading state, a placeholder or
 * the rows; `ChatRow` draws a single conversation. Neither changes the history: a tap goes to
 * `onChat`, and a hold hands `onDrop` to `askToDrop`.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, View, type ViewStyle} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {TimeElapsed} from '@/components/controls/TimeElapsed'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {useReading} from '@/components/kit/reading'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {cleanError} from '@/lib/errors/texts'
import {formatDate} from '@/lib/strings/time-ago'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useVornHistory} from '@/state/assistant/conversations/history'
import {useHaptics} from '@/state/preferences/useHaptics'
import {ACTION_WORDS, askToDrop} from './ask-to-drop'
import {groupByDay} from './days'

interface Props {
  /** The conversation on screen. */
  currentId: string | null
  onChat: (chat: VornChatSummary) => void
  /**
   * Not called in this component or its rows, only passed through to `askToDrop`.
   */
  onDrop: (chat: VornChatSummary) => void
  /** Stands under the conversations, always in reach. */
  foot?: React.ReactNode
}

/** A browser leaves the moves along a row to the panel. */
const SIDEWAYS = {touchAction: 'pan-y'} as ViewStyle

/** The conversations that are kept. */
export function RecentDrawer({currentId, onChat, onDrop, foot}: Props) {
  const {t} = useLingui()
  // The top inset pads the whole panel, the bottom one only the foot, which stays outside the
  // scroll view.
  const {top, bottom} = useSafeAreaInsets()
  // The empty default gives the grouping a list to work on while the query is pending or after it
  // failed.
  const {data: chats = [], isPending, error, refetch} = useVornHistory()
  // Grouped anew at each render with no time handed in, so a chat moves from today to yesterday at
  // the first render after midnight.
  const groups = groupByDay(chats, t)
  const {text_contrast_medium} = useTheme().atoms
  // Pending comes first, so an unfinished query is not taken for an empty history. The placeholder
  // then covers both an error and a true lack of chats. If a refetch fails while older chats are
  // still held, they stay on screen and the error is not shown.
  return (
    <View style={[a.flex_1, {paddingTop: top}]}>
      <Text accessibilityRole="header" style={[a.text_xl, a.font_bold, a.px_lg, a.pt_xl, a.pb_sm]}>
        {t`Conversations`}
      </Text>
      <ScrollView style={[a.flex_1, SIDEWAYS]} contentContainerStyle={[a.flex_grow, a.pb_lg]}>
        {isPending ? (
          <View style={a.px_lg}>
            <Loading rows={6} />
          </View>
        ) : (
          !groups.length && (
            <ListMaybePlaceholder
              isError={!!error}
              errorMessage={cleanError(error)}
              emptyIcon={Clock}
              emptyMessage={t`What you ask is kept here.`}
              onRetry={() => void refetch()}
            />
          )
        )}
        {groups.map(({key, label, chats}) => (
          <View key={key} style={a.pt_md}>
            <Text style={[a.text_sm, a.font_medium, a.px_lg, a.pb_xs, text_contrast_medium]}>
              {label}
            </Text>
            {chats.map(chat => (
              <ChatRow
                key={chat.id}
                chat={chat}
                isCurrent={chat.id === currentId}
                onPress={() => onChat(chat)}
                onDrop={onDrop}
              />
            ))}
          </View>
        ))}
        {groups.length > 0 && (
          <Text style={[a.text_sm, a.leading_snug, a.px_lg, a.pt_lg, text_contrast_medium]}>
            {t`Hold a conversation to delete it.`}
          </Text>
        )}
      </ScrollView>
      {foot && <View style={{paddingBottom: bottom}}>{foot}</View>}
    </View>
  )
}

/**
 * Shorter than the 500 ms after which a `Pressable` takes a hold by default.
 */
const HOLD_MS = 380

interface RowProps {
  chat: VornChatSummary
  isCurrent: boolean
  onPress: () => void
  onDrop: (chat: VornChatSummary) => void
}

/** One conversation that is kept. Held, it can be deleted. */
export function ChatRow({chat, isCurrent, onPress, onDrop}: RowProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  // The same ground marks the current conversation and a pressed one, so a row looks chosen as
  // soon as it is touched.
  const held = useQuietGround()
  const playHaptic = useHaptics()
  const {title, action, updated_at} = chat
  // A title of nothing but spaces counts as missing. The result is both shown and read aloud, so
  // no row is without a name.
  const name = title.trim() || t`Without a title`
  // Asking for an own property keeps an action such as 'toString' from finding what objects
  // inherit. An unknown or absent action gives an empty word, and then no badge is drawn.
  const word = action && Object.hasOwn(ACTION_WORDS, action) ? t(ACTION_WORDS[action]) : ''
  // A tap and a hold exclude each other: once the long press has fired, letting go does not call
  // `onPress`. The time is left out when `updated_at` cannot be read, since `Date.parse('')` is
  // NaN and counts as false.
  return (
    <Pressable
      role="button"
      aria-selected={isCurrent}
      accessibilityLabel={name}
      accessibilityHint={t`Opens it. Hold to delete it.`}
      onPress={onPress}
      delayLongPress={HOLD_MS}
      onLongPress={() => {
        // The haptic marks the moment the hold is recognised, before the question comes up.
        playHaptic('Medium')
        askToDrop(chat, onDrop, t)
      }}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_sm,
        a.mx_sm,
        a.px_sm,
        a.rounded_md,
        {minHeight: 46},
        (isCurrent || pressed) && held,
      ]}
    >
      <Text numberOfLines={1} style={[a.flex_1, a.text_md, isCurrent && a.font_semi_bold]}>
        {name}
      </Text>
      {!!word && (
        <View style={[a.border, a.rounded_full, a.px_sm, atoms.border_contrast_low, a.py_2xs]}>
          <Text style={[a.text_xs, atoms.text_contrast_medium]}>{word}</Text>
        </View>
      )}
      {!!Date.parse(updated_at) && (
        <TimeElapsed timestamp={updated_at} timeToString={(i18n, since) => formatDate(since, i18n)}>
          {({timeElapsed}) => (
            <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>{timeElapsed}</Text>
          )}
        </TimeElapsed>
      )}
    </Pressable>
  )
}
