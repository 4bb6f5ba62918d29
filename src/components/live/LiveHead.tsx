/*
 * Draws the bar at the top of a live: the host with a clock and a follow button, the number of
 * viewers, and the ways to minimize or leave. What belongs to the room comes in through props and
 * goes back through callbacks; only following is handled here, in its own component. Each press
 * passes through one helper that gives a light haptic first. The clock is a component of its own
 * so that its ticking does not redraw the rest.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {type GestureResponderEvent, Pressable, StyleSheet, View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {DoorMark} from '@/components/glass/DoorMark'
import {CheckThick_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CheckThick'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {clockOf, countOf} from '@/lib/live/formats'
import {useShortCount} from '@/lib/numbers/short'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useFollowMethods} from '@/state/people/useFollowMethods'
import {useHaptics} from '@/state/preferences/useHaptics'
import {Glass} from './Glass'
import {LiveDot} from './LiveDot'
import {LIVE} from './look'
import {callOf} from './Speaker'
import {useElapsed} from './useElapsed'

interface Props {
  /**
   * While it is undefined, the name is empty and there is no follow button.
   */
  host: AnyProfileView | undefined
  startedAt: string | undefined
  viewers: number
  /** One is the host. */
  isOwn: boolean
  /** Nothing is heard of the host just now. */
  isAway: boolean
  onHost: () => void
  /**
   * Called for the host and for viewers alike; isOwn changes only the label of the button, from
   * leaving to ending.
   */
  onLeave: () => void
  /** One's own goes on while one uses the app. */
  onMinimize?: () => void
}

/** Whose live it is, since when, before how many, and the way out. */
export function LiveHead({
  host,
  startedAt,
  viewers,
  isOwn,
  isAway,
  onHost,
  onLeave,
  onMinimize,
}: Props) {
  const {t} = useLingui()
  const {row, marginEnd} = useReading()
  const felt = useFelt()
  const name = callOf(host)
  // The same short form is shown and read out, so both tell the same number.
  const watching = useShortCount(countOf)(viewers)
  return (
    <View style={[row, a.align_center, styles.head]}>
      <Glass radius={LIVE.HEAD / 2} style={[row, a.align_center, styles.host]}>
        <Pressable
          testID="liveHost"
          accessibilityRole="button"
          accessibilityLabel={name}
          accessibilityHint={t`Shows who this is`}
          onPress={felt(onHost)}
          style={({pressed}) => [row, a.align_center, a.flex_shrink, a.gap_sm, dim(pressed)]}
        >
          <UserAvatar noBorder size={LIVE.AVATAR} avatar={host?.avatar} name={name} />
          <View style={[a.flex_shrink, marginEnd(isOwn || !host ? 10 : 2)]}>
            <Text emoji numberOfLines={1} maxFontSizeMultiplier={MOST_SCALE} style={styles.name}>
              {name}
            </Text>
            <View style={[row, a.align_center, {gap: 5}]}>
              <LiveDot away={isAway} />
              <Clock startedAt={startedAt} />
            </View>
          </View>
        </Pressable>
        {host && !isOwn && <FollowHost host={host} />}
      </Glass>
      <View style={a.flex_1} />
      <Glass radius={LIVE.HEAD / 2} style={[row, a.align_center, styles.pill]}>
        <View
          accessible
          testID="liveViewers"
          accessibilityLabel={t`${watching} watching`}
          style={[row, a.align_center, {gap: 5}]}
        >
          <Eye width={16} fill={LIVE.white} />
          <Text maxFontSizeMultiplier={MOST_SCALE} style={styles.count}>
            {watching}
          </Text>
        </View>
      </Glass>
      {onMinimize && (
        <Door testID="liveMinimize" label={t`Keep using the app`} onPress={felt(onMinimize)}>
          <Down width={20} fill={LIVE.white} />
        </Door>
      )}
      <Door
        testID="liveLeave"
        label={isOwn ? t`End the live` : t`Leave the live`}
        onPress={felt(onLeave)}
      >
        <DoorMark face="close" color={LIVE.white} />
      </Door>
    </View>
  )
}

interface DoorProps {
  testID: string
  label: string
  onPress: (event: GestureResponderEvent) => void
  children: ReactNode
}

/**
 * The slop widens the touch area from 36 by 36 to 44 wide and 48 high. The head leaves a gap of 8
 * between its parts, so the areas of two neighbouring doors, 4 to each side, meet without
 * overlapping.
 */
const Door = ({testID, label, onPress, children}: DoorProps) => (
  <Pressable
    testID={testID}
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={{top: 6, bottom: 6, left: 4, right: 4}}
    onPress={onPress}
    style={({pressed}) => dim(pressed)}
  >
    <Glass radius={18} style={[a.align_center, a.justify_center, styles.door]}>
      <View>{children}</View>
    </Glass>
  </Pressable>
)

/** The one thing that changes each second. */
const Clock = ({startedAt}: {startedAt: string | undefined}) => (
  <Text allowFontScaling={false} style={styles.clock}>
    {clockOf(useElapsed(startedAt))}
  </Text>
)

/**
 * A component of its own because its hooks need a host, which the head may not have yet.
 */
function FollowHost({host}: {host: AnyProfileView}) {
  const {t} = useLingui()
  const felt = useFelt()
  // Label, mark, colour and action all go by this one profile, so they cannot disagree about
  // whether the host is followed.
  const profile = useProfileShadow(host)
  const {follow, unfollow} = useFollowMethods({profile, logContext: 'LiveRoom'})
  // Only whether there is a value counts here, not what it holds.
  const isFollowing = Boolean(profile.viewer?.following)
  const name = callOf(host)
  return (
    <Pressable
      testID="liveFollow"
      accessibilityRole="button"
      accessibilityLabel={isFollowing ? t`Unfollow ${name}` : t`Follow ${name}`}
      hitSlop={7}
      onPress={felt(isFollowing ? unfollow : follow)}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        styles.follow,
        dim(pressed),
        {backgroundColor: isFollowing ? 'rgba(255,255,255,0.22)' : LIVE.red},
      ]}
    >
      {isFollowing ? <Check width={14} fill={LIVE.white} /> : <Plus width={14} fill={LIVE.white} />}
    </Pressable>
  )
}

/**
 * Gives false when not pressed, which React Native skips in a style.
 */
const dim = (pressed: boolean) => pressed && {opacity: 0.6}

/**
 * Hands out a wrapper that turns a plain action into a press handler. The event is dropped, so
 * actions such as follow and unfollow are called without arguments and cannot take it for one.
 */
function useFelt() {
  const haptic = useHaptics()
  return (act: () => void) => (_: GestureResponderEvent) => {
    // Comes before the action, which may take this very bar off the screen.
    haptic('Light')
    act()
  }
}

/**
 * Digits of equal width in the clock and the count keep the text from shifting as the numbers
 * change. The name is cut off at 140, and the whole host part at 230, so long names leave room for
 * the rest.
 */
const styles = StyleSheet.create({
  head: {height: LIVE.HEAD, marginHorizontal: LIVE.SIDE, gap: 8},
  host: {height: LIVE.HEAD, maxWidth: 230, paddingHorizontal: 5, gap: 8, flexShrink: 1},
  name: {color: LIVE.white, fontSize: 14, lineHeight: 18, fontWeight: '700', maxWidth: 140},
  clock: {color: LIVE.quiet, fontSize: 11.5, lineHeight: 15, fontVariant: ['tabular-nums']},
  pill: {height: 36, paddingHorizontal: 12},
  count: {
    color: LIVE.white,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
  },
  door: {width: 36, height: 36},
  follow: {width: 30, height: 30, borderRadius: 15},
})
