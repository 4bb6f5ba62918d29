/*
 * Fills the studio before a conversation starts: a softly moving mark with a greeting, a few
 * questions to tap, and the latest chats to go on with. Tapping an idea hands its query to onSend,
 * and tapping a chat hands the whole summary to onSelectConversation; what follows is up to the
 * owner. A minute tick feeds both the choice of ideas and the dates of the chats, so they keep up
 * while the screen stays open.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {RADIUS, SHADOW, SPACE, TYPE, themeColors, VORN} from '@/components/assistant/tokens'
import {MirvakVorn} from '@/components/icons/MirvakVorn'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, transparentifyColor, useTheme} from '@/components/theme'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {formatDate} from '@/lib/strings/time-ago'
import {useVornHistory} from '@/state/assistant/conversations/history'
import {useTickEveryMinute} from '@/state/device/tick'
import {Enter} from '../messages/Enter'
import {usePulse} from '../messages/motion'
import {type StudioIdea, studioIdeas} from './ideas'

const MOST_CHATS = 3

interface Props {
  onSend: (query: string) => void
  onSelectConversation: (chat: VornChatSummary) => void
}

/** Before a conversation: what could be asked, and what was talked about last. */
export function VornHome({onSend, onSelectConversation}: Props) {
  const {t, i18n} = useLingui()
  // The tick is a number and studioIdeas wants a Date, so one is made anew on every render. It
  // must not go into a dependency list as it stands, since it would count as changed each time.
  const now = new Date(useTickEveryMinute())
  const colors = themeColors(useTheme())
  // Until there is history the list is empty, and the whole section stays away, heading included.
  const {data: chats = []} = useVornHistory()
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.home}
    >
      <View style={[a.align_center, a.flex_1, a.justify_center, a.gap_sm]}>
        <BreathingVornMark />
        <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center, a.pt_md]}>
          {t`What shall we do for your shop?`}
        </Text>
      </View>
      <View style={{gap: 8}}>
        {studioIdeas(i18n, now, t`From your own figures`).map((idea, at) => (
          <IdeaRow key={idea.query} idea={idea} at={at} onPress={() => onSend(idea.query)} />
        ))}
      </View>
      {chats.length > 0 && (
        <View>
          <Text
            accessibilityRole="header"
            style={[a.text_sm, a.font_semi_bold, a.pb_xs, {color: colors.subtle}]}
          >
            {t`Continue with`}
          </Text>
          {chats.slice(0, MOST_CHATS).map(chat => (
            <ChatLine key={chat.id} chat={chat} onPress={() => onSelectConversation(chat)} />
          ))}
        </View>
      )}
    </ScrollView>
  )
}

/**
 * Shows one earlier chat with its date. A title of nothing but spaces is trimmed to nothing and
 * reads "Without a title", so the line always has words to press.
 */
function ChatLine({chat, onPress}: {chat: VornChatSummary; onPress: () => void}) {
  const {t, i18n} = useLingui()
  const now = useTickEveryMinute()
  const {row} = useReading()
  const colors = themeColors(useTheme())
  return (
    <Pressable
      role="button"
      accessibilityHint={t`Opens this conversation`}
      onPress={onPress}
      style={({pressed}) => [row, styles.chat, pressed && {opacity: 0.6}]}
    >
      <Text emoji numberOfLines={1} style={[a.flex_1, a.text_md]}>
        {chat.title.trim() || t`Without a title`}
      </Text>
      <Text style={[a.text_sm, a.tabular, {color: colors.subtle}]}>
        {formatDate(chat.updated_at, i18n, now)}
      </Text>
    </Pressable>
  )
}

interface IdeaProps {
  idea: StudioIdea
  /**
   * The row's place in the list, from 0, which sets how long it waits before it enters.
   */
  at: number
  onPress: () => void
}

/**
 * The rows come in one after the other. The third has an at of 2, so it waits 60 + 80 = 140 ms and
 * is in place after 360 ms. Title and description are held to one line each, so that long
 * questions don't make the rows uneven.
 */
function IdeaRow({idea: {icon: Icon, title, desc}, at, onPress}: IdeaProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const colors = themeColors(useTheme())
  return (
    <Enter from={14} duration={220} delay={60 + 40 * at}>
      <Pressable
        role="button"
        accessibilityLabel={title}
        accessibilityHint={t`Asks the assistant`}
        onPress={onPress}
        style={({pressed}) => [
          row,
          styles.idea,
          SHADOW.soft,
          {borderColor: colors.border},
          {backgroundColor: pressed ? colors.surface : colors.bg},
          pressed && {transform: [{scale: 0.985}]},
        ]}
      >
        <View style={[styles.tile, {backgroundColor: colors.surface}]}>
          <Icon width={16} height={16} size={16} fill={colors.text} style={{color: colors.text}} />
        </View>
        <View style={a.flex_1}>
          <Text
            numberOfLines={1}
            style={[TYPE.caption, {color: colors.text, fontWeight: '600', letterSpacing: -0.1}]}
          >
            {title}
          </Text>
          <Text numberOfLines={1} style={[styles.desc, {color: colors.subtle}]}>
            {desc}
          </Text>
        </View>
      </Pressable>
    </Enter>
  )
}

/**
 * Diameters of the outer glow and of the brighter disc within it, which is 0.62 of the outer: 128
 * × 0.62 = 79.36. Both radii are halved from these, so the shapes stay round if the sizes change.
 */
const GLOW = 128
const HEART = 79.36

/**
 * The mark over its glow, hidden from screen readers because it says nothing that the greeting
 * doesn't.
 */
export function BreathingVornMark() {
  const breath = usePulse(0.72, 1, 2400)
  // One style moves glow and mark alike, so they can't drift apart. Opacity follows the pulse
  // directly, but the scale only slightly: at 0.72 it is 0.9944, at 1 it is 1.
  const breathing = useAnimatedStyle(() => ({
    opacity: breath.get(),
    transform: [{scale: 0.98 + 0.02 * breath.get()}],
  }))
  return (
    <View aria-hidden style={styles.mark}>
      <Animated.View style={[styles.glow, breathing]}>
        <View style={styles.heart} />
      </Animated.View>
      <Animated.View style={breathing}>
        <MirvakVorn size={52} fill={VORN.accent} />
      </Animated.View>
    </View>
  )
}

/**
 * With flexGrow the content fills at least the screen, so the greeting takes the spare height and
 * the ideas sit at the bottom; longer content scrolls. The mark's negative margin takes back part
 * of the glow's room, which would otherwise push the greeting away. The glow is placed absolutely,
 * so it lies behind the mark without moving it.
 */
const styles = StyleSheet.create({
  home: {flexGrow: 1, gap: 20, paddingHorizontal: 16, paddingTop: 24, paddingBottom: 20},
  chat: {minHeight: 44, alignItems: 'center', gap: 12},
  idea: {
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: RADIUS.md,
    borderCurve: 'continuous',
  },
  tile: {width: 34, height: 34, borderRadius: 10, alignItems: 'center', justifyContent: 'center'},
  desc: {fontSize: 12, lineHeight: 16},
  mark: {
    width: GLOW,
    height: GLOW,
    marginVertical: -SPACE.lg,
    alignItems: 'center',
    justifyContent: 'center',
  },
  glow: {
    position: 'absolute',
    width: GLOW,
    height: GLOW,
    borderRadius: GLOW / 2,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
    backgroundColor: transparentifyColor(VORN.glowOuter, 0.1),
  },
  heart: {
    width: HEART,
    height: HEART,
    borderRadius: HEART / 2,
    backgroundColor: transparentifyColor(VORN.glowInner, 0.2),
  },
})
