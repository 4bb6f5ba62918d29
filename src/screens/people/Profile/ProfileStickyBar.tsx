/*
 * Draws the bar over a profile: the way back, the name and buttons once the header's own are gone,
 * and the door to one's own page. Scrolling reaches it in two ways. Two animated styles read the
 * pager's shared values to hold the bar in place and fade in its ground, without rendering again.
 * WatchHeader changes a state once the name has passed, which mounts the name and buttons here.
 * The measured height goes out through onHeight, so the pager knows how much of the header has to
 * stay.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeIn, useAnimatedStyle} from 'react-native-reanimated'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {GlassCircle} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'
import {useReading} from '@/components/kit/reading'
import {collapsed} from '@/components/Pager/geometry'
import {usePagerHeaderContext} from '@/components/Pager/header-context'
import {WatchHeader} from '@/components/Pager/WatchHeader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useSession} from '@/state/session'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {resetToTab} from '@/state/shell/navigation/ref'
import {DrawerBurgerSlot} from './DrawerBurgerSlot'
import {BANNER_RATIO} from './header/Banner'
import {HeaderStandardButtons} from './header/HeaderStandardButtons'
import {AVATAR} from './header/measures'
import {HeaderLabelerButtons} from './labeler/HeaderLabelerButtons'

interface Props {
  profile: ProfileViewDetailed
  labeler?: LabelerViewDetailed
  moderationOpts: ModerationOpts
  hideBackButton?: boolean
  onHeight: (height: number) => void
}

/** So far below the banner ends the name. */
const NAME_BELOW_BANNER = AVATAR / 2 + 40
const PADDING = 8
/**
 * Comes to 52: 36 for the buttons and 8 above and below. The fade and the moment the name appears
 * are both reckoned from it.
 */
const BAR = 36 + 2 * PADDING

/** Stays over a profile while its header slides away, and then says whose it is. */
export function ProfileStickyBar({
  profile,
  labeler,
  moderationOpts,
  hideBackButton = false,
  onHeight,
}: Props) {
  const {atoms} = useTheme()
  const reading = useReading()
  const {top} = useSafeAreaInsets()
  const {width} = useWindowDimensions()
  const {scrollY, furthest} = usePagerHeaderContext()
  const isMe = useSession().currentAccount?.did === profile.did
  // A React state and not a shared value, because it mounts and unmounts views. It changes where
  // the lower end of the name, as NAME_BELOW_BANNER puts it, meets the lower edge of the bar.
  const [isHeaderGone, setHeaderGone] = useState(false)
  // Follows the window's width, so it is right again after a rotation. A width of 390 with a ratio
  // of 3 would give 130.
  const banner = width / BANNER_RATIO

  // The bar lies inside the header that slides up, and is moved down by the same distance, which
  // keeps it still on the screen.
  const stay = useAnimatedStyle(() => ({
    transform: [{translateY: collapsed(scrollY.get(), furthest.get())}],
  }))
  // The banner is the bar's ground for as long as it lies under it.
  const ground = useAnimatedStyle(() => {
    // What is left of the banner below the bar. At 8 or more the ground is clear, at 4 it is half
    // there, at 0 or less it is full. The clamp keeps the opacity between 0 and 1 when the banner
    // is far away on either side.
    const left = banner - collapsed(scrollY.get(), furthest.get()) - top - BAR
    return {opacity: Math.min(Math.max(1 - left / PADDING, 0), 1)}
  })
  const moderation = moderateProfile(profile, moderationOpts)
  // The bar covers part of the header, so box-none lets touches beside its buttons through to what
  // lies below. The ground takes no touches for the same reason.
  return (
    <Animated.View
      testID="profileStickyBar"
      pointerEvents="box-none"
      onLayout={({nativeEvent}) => onHeight(nativeEvent.layout.height)}
      style={[styles.bar, stay]}
    >
      <WatchHeader end={banner + NAME_BELOW_BANNER - top - BAR} onChange={setHeaderGone} />
      <Animated.View style={[StyleSheet.absoluteFill, a.pointer_events_none, atoms.bg, ground]} />
      <View pointerEvents="none" style={{height: top}} />
      <View
        pointerEvents="box-none"
        style={[reading.row, a.align_center, a.gap_sm, a.px_md, {height: BAR}]}
      >
        {!hideBackButton && <BackSlot />}
        <View style={a.flex_1} pointerEvents="none">
          {isHeaderGone && (
            <Animated.View entering={FadeIn.duration(120)}>
              <Text emoji numberOfLines={1} style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>
                {createSanitizedDisplayName(profile, true, moderation.ui('displayName')) ||
                  profile.handle}
              </Text>
            </Animated.View>
          )}
        </View>
        {isHeaderGone &&
          (labeler ? (
            <HeaderLabelerButtons minimal profile={profile} />
          ) : (
            <HeaderStandardButtons minimal profile={profile} moderation={moderation} />
          ))}
        {isMe && <DrawerBurgerSlot onPress={() => resetToTab('MyProfileTab')} />}
      </View>
    </Animated.View>
  )
}

/** The way back, readable over any picture. */
export function BackSlot() {
  const {t} = useLingui()
  // Wrapped in an arrow below, so the press event is not handed on as an argument. ProfileScreen
  // uses this same slot while it loads or has failed, when there is no bar.
  const goBack = useGoBack()
  return (
    <GlassCircle testID="profileBackBtn" label={t`Go back`} onPress={() => goBack()}>
      <DoorMark face="back" />
    </GlassCircle>
  )
}

/**
 * Taken out of the flow, so the banner begins at the very top beneath the bar. The zIndex is
 * needed because the bar is rendered before the header, which would otherwise be painted over it.
 */
const styles = StyleSheet.create({
  bar: {position: 'absolute', top: 0, left: 0, right: 0, zIndex: 10},
})
