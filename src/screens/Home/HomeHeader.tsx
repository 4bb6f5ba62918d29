/*
 * Draws the bar over the home pages, with a tab for each room. It keeps no choice itself: a press
 * goes to onPick, and the parent answers with a new current. The motion runs through shared
 * values: the bar writes its measured height to headerHeight, and headerMode turns that height
 * into an upward slide while a ground fades in under the status bar.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View, type ViewStyle} from 'react-native'
import Animated, {type AnimatedStyle, useAnimatedStyle} from 'react-native-reanimated'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {TopGround} from '@/components/grounds/grounds'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Search} from '@/components/icons/MagnifyingGlass'
import {useKitRTL} from '@/components/kit/direction'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {type HomeRoomKey, homeRoom} from '@/state/shell/home-rooms/rooms'

/**
 * The height of the row of tabs alone. The bar adds the top inset as padding, so an inset of 46
 * makes it 100 high, provided no button beside the tabs is taller.
 */
export const HOME_HEADER_HEIGHT = 54

interface Props {
  /** The colour behind it, which follows the pager. */
  ground: AnimatedStyle<ViewStyle>
  /**
   * Each key must be one that homeRoom knows, since its label is read without a check, and may
   * occur once, since it is the React key too.
   */
  rooms: HomeRoomKey[]
  /**
   * If it is not among the rooms, no tab is drawn as selected.
   */
  current: HomeRoomKey
  onPick: (room: HomeRoomKey) => void
  onSearch: () => void
}

/** The way back, the pinned rooms and the search, over the pages. It slides away as a page scrolls. */
export function HomeHeader({ground, rooms, current, onPick, onSearch}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const rtl = useKitRTL()
  // The outer row and the tabs share this style, so both turn round together. The search button's
  // negative margin changes side with them, to stay at the outer edge.
  const row = rtl ? a.flex_row_reverse : a.flex_row
  const {top} = useSafeAreaInsets()
  // Set by the onLayout below, with the inset included. The slide does not disturb the measure,
  // because a transform leaves layout alone.
  const {headerHeight} = useShellLayout()
  const {headerMode} = useMinimalShellMode()
  // A headerMode of 0 is in place and 1 is gone by exactly the bar's own height: with 100
  // measured, 0.5 moves it up by 50. Scrolling changes only shared values, so it needs no render.
  const slid = useAnimatedStyle(() => ({
    transform: [{translateY: -headerMode.get() * headerHeight.get()}],
  }))
  // Runs against the slide: this ground stands still and appears as the bar leaves, so the strip
  // of the top inset stays covered when the bar is away.
  const inItsPlace = useAnimatedStyle(() => ({opacity: headerMode.get()}))
  // With box-none the wrapper takes no touches itself, so those beside its children reach the
  // pages below.
  return (
    <View style={[a.absolute, a.top_0, a.left_0, a.right_0, {pointerEvents: 'box-none'}]}>
      <Animated.View style={inItsPlace}>
        <TopGround height={top} />
      </Animated.View>
      <Animated.View
        onLayout={({nativeEvent}) => headerHeight.set(nativeEvent.layout.height)}
        style={[row, a.align_center, a.px_lg, a.gap_xs, {paddingTop: top}, ground, slid]}
      >
        <Layout.Header.BackButton />
        <View
          role="tablist"
          style={[row, a.flex_1, a.align_center, a.gap_md, {height: HOME_HEADER_HEIGHT}]}
        >
          {rooms.map(room => {
            const selected = room === current
            return (
              <Pressable
                key={room}
                role="tab"
                aria-selected={selected}
                hitSlop={10}
                style={a.flex_shrink}
                onPress={() => onPick(room)}
              >
                <Text
                  numberOfLines={1}
                  style={[
                    a.text_lg,
                    selected ? a.font_bold : a.font_normal,
                    selected ? atoms.text : atoms.text_contrast_medium,
                  ]}
                >
                  {i18n._(homeRoom(room)!.label)}
                </Text>
              </Pressable>
            )
          })}
        </View>
        <Button
          label={t`Search`}
          size="small"
          variant="ghost"
          color="secondary"
          shape="round"
          onPress={onSearch}
          style={rtl ? {marginLeft: -8} : {marginRight: -8}}
        >
          <ButtonIcon icon={Search} size="lg" />
        </Button>
      </Animated.View>
    </View>
  )
}
