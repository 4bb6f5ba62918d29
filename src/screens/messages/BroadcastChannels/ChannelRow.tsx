/*
 * Draws a channel as a row that opens it as a whole: a badge, name and description above, counts
 * of members and messages and the last date below. With `onRemove` there is a second button, which
 * lies over the row as its sibling. The row leaves an empty space of the same width for it, so the
 * two layouts have to agree on `CROSS` and `BEHIND_CROSS`. For a screen reader the texts are
 * joined into one label.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Bubble_Stroke2_Corner2_Rounded as Bubble} from '@/components/icons/Bubble'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {StreamingLive_Stroke2_Corner0_Rounded as Live} from '@/components/icons/StreamingLive'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {BroadcastChannelRecord} from '@/lib/messages/api/channels'
import {MONTH_AND_DAY} from '@/lib/messages/message-time'
import {useMemberWords} from './useMemberWords'

interface Props {
  channel: BroadcastChannelRecord
  /**
   * Called for a press anywhere on the row except on the cross, which lies on top and takes its
   * own presses.
   */
  onOpen: () => void
  /** Only for one's own. */
  onRemove?: () => void
}

/**
 * Used twice: for the empty space inside the row and for the button over it. If the two differed,
 * a long name could run under the cross or stop too early.
 */
const CROSS = 28
/** Of the row's end: its side, the chevron and what stands between. */
const BEHIND_CROSS = 16 + 16 + 8

/** One channel, and how much goes on in it. */
export function ChannelRow({channel, onOpen, onRemove}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {listed, row, atEnd} = useReading()
  const members = useMemberWords()
  // A channel without a `message_count` shows 0 rather than nothing.
  const {id, name, description, member_count, message_count = 0, last_message_at} = channel
  // Stays empty when there is no last message; the date is then left out of the lower line instead
  // of being drawn as an empty text.
  const last = last_message_at && i18n.date(last_message_at, MONTH_AND_DAY)
  // The cross is placed from the row's end, 16 + 16 + 8 = 40 in, which is where the empty space of
  // 28 stands before the chevron. Whoever changes the row's padding, gap or chevron has to change
  // that sum too. `atEnd` is used in place of a fixed right, as the end depends on the reading
  // direction.
  return (
    <View>
      <Pressable
        testID={`channel-${id}`}
        role="button"
        accessibilityLabel={listed([name, description, members(member_count), last])}
        accessibilityHint={t`Opens the channel`}
        onPress={onOpen}
        style={({pressed}) => [a.px_lg, a.py_md, a.gap_sm, pressed && atoms.bg_contrast_25]}
      >
        <View style={[row, a.align_center, a.gap_md]}>
          <LiveBadge />
          <View style={[a.flex_1, a.gap_2xs]}>
            <Text emoji numberOfLines={1} style={[a.text_md, a.font_bold]}>
              {name}
            </Text>
            {!!description && (
              <Text emoji numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
                {description}
              </Text>
            )}
          </View>
          {onRemove && <View style={{width: CROSS}} />}
          <RowChevron />
        </View>
        <View style={[row, a.align_center, a.gap_lg]}>
          <Figure icon={People} text={i18n.number(member_count)} />
          <Figure icon={Bubble} text={i18n.number(message_count)} />
          {!!last && <Text style={[a.text_sm, atoms.text_contrast_medium]}>{last}</Text>}
        </View>
      </Pressable>
      {/* Beside the row's own button, not in it: a screen reader finds both. */}
      {onRemove && (
        <Pressable
          testID={`delete-${id}`}
          role="button"
          accessibilityLabel={t`Delete ${name}`}
          accessibilityHint=""
          hitSlop={8}
          onPress={onRemove}
          style={({pressed}) => [
            a.absolute,
            a.align_center,
            a.justify_center,
            a.rounded_full,
            {top: 18, width: CROSS, height: CROSS},
            atEnd(BEHIND_CROSS),
            pressed && atoms.bg_contrast_100,
          ]}
        >
          <Text style={[a.text_md, atoms.text_contrast_medium]}>✕</Text>
        </Pressable>
      )}
    </View>
  )
}

/**
 * Takes no channel: the badge looks the same in each row, and its colours follow the theme's
 * palette.
 */
function LiveBadge() {
  const {palette} = useTheme()
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {width: 40, height: 40, backgroundColor: palette.primary_50},
      ]}
    >
      <Live size="md" fill={palette.primary_600} />
    </View>
  )
}

/**
 * The text comes in already formatted for the locale. `icon` is renamed to `Icon` because JSX
 * takes a tag in small letters for a built-in element. One colour serves both the glyph and the
 * number, so they can't drift apart between themes.
 */
function Figure({icon: Icon, text}: {icon: IconComponent; text: string}) {
  const {color} = useTheme().atoms.text_contrast_medium
  return (
    <View style={[useReading().row, a.align_center, a.gap_xs]}>
      <Icon size="sm" fill={color} />
      <Text style={[a.text_sm, a.tabular, {color}]}>{text}</Text>
    </View>
  )
}
