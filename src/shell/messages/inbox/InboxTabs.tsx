import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {Pressable, ScrollView, type ScrollViewInstance, StyleSheet, View} from 'react-native'
import Animated, {interpolate, type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {MovingLine, useTabFrames} from '@/components/tab-strip/MovingLine'
import {atoms as a, useTheme} from '@/components/theme'
import {INBOX_TABS, type InboxTab} from '@/state/messages/inbox-island/view-state'
import {GUTTER} from './pages/Page'

export const TABS_H = 44
const MOST = 99

interface Tab {
  label: string
  count: number
  /** Something waits there, which is counted elsewhere. */
  isWaiting: boolean
  accessibilityLabel: string
}

interface Props {
  counts: Partial<Record<InboxTab, number>>
  waiting: Partial<Record<InboxTab, boolean>>
  /** The pager's position, in pages. */
  progress: SharedValue<number>
  tab: InboxTab
  onPick: (page: number) => void
}

/** The island's pages by name. They follow the finger that swipes the pages. */
export function InboxTabs({counts, waiting, progress, tab, onPick}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {frames, report} = useTabFrames()
  const labels: Record<InboxTab, string> = {
    inbox: t`Chats`,
    social: t({message: 'Activity', context: 'What people did'}),
    orders: t`Orders`,
    bookings: t`Bookings`,
  }
  const front = INBOX_TABS.indexOf(tab)

  // Where not all of them fit, the one in front is in sight.
  const strip = useRef<ScrollViewInstance>(null)
  const width = useRef(0)
  const places = useRef<{x: number; width: number}[]>([])
  const show = (page: number, animated: boolean) => {
    const place = places.current[page]
    if (!place || !width.current) return
    const x = GUTTER + place.x + (place.width - width.current) / 2
    strip.current?.scrollTo({x: Math.max(0, x), animated})
  }
  const showFront = useEffectEvent(() => show(front, true))
  useEffect(() => {
    if (front >= 0) showFront()
  }, [front])

  return (
    <View
      role="tablist"
      onLayout={({nativeEvent}) => {
        width.current = nativeEvent.layout.width
        show(front, false)
      }}
      style={styles.strip}
    >
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={() => show(front, false)}
        contentContainerStyle={styles.content}
      >
        <View style={[reading.row, styles.tabs]}>
          {INBOX_TABS.map((key, index) => {
            const count = counts[key] ?? 0
            const isWaiting = waiting[key] ?? false
            const label = labels[key]
            const told = count
              ? t`${plural(count, {one: '# new', other: '# new'})}`
              : isWaiting && t`waiting for you`
            return (
              <IslandTabLabel
                key={key}
                index={index}
                tab={{
                  label,
                  count,
                  isWaiting,
                  accessibilityLabel: told ? reading.listed([label, told]) : label,
                }}
                selected={key === tab}
                progress={progress}
                color={atoms.text.color}
                onPress={() => onPick(index)}
                onTabLayout={(at, x, tabW) => {
                  places.current[at] = {x, width: tabW}
                  report(at, {x, width: tabW})
                  if (at === front) show(at, false)
                }}
              />
            )
          })}
          <MovingLine
            frames={frames}
            count={INBOX_TABS.length}
            at={progress}
            color={atoms.text.color}
            bottom={2}
          />
        </View>
      </ScrollView>
    </View>
  )
}

interface LabelProps {
  index: number
  tab: Tab
  selected: boolean
  progress: SharedValue<number>
  color: string
  onPress: () => void
  onTabLayout: (index: number, x: number, width: number) => void
}

function IslandTabLabel({index, tab, selected, progress, color, ...rest}: LabelProps) {
  const {i18n} = useLingui()
  const reading = useReading()
  const press = useIslandPress()
  const ink = useAnimatedStyle(() => {
    const near = interpolate(progress.get(), [index - 1, index, index + 1], [0, 1, 0], 'clamp')
    return {opacity: 0.5 + 0.5 * near}
  })
  const {label, count, isWaiting, accessibilityLabel} = tab
  return (
    <Pressable
      role="tab"
      aria-selected={selected}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint=""
      hitSlop={8}
      onLayout={({nativeEvent: {layout}}) => rest.onTabLayout(index, layout.x, layout.width)}
      {...press(rest.onPress)}
      style={styles.tab}
    >
      <View style={reading.row}>
        <Animated.View style={ink}>
          <Text numberOfLines={1} style={[styles.label, {color}]}>
            {label}
          </Text>
        </Animated.View>
        {count > 0 && (
          <Text style={[styles.count, a.tabular, reading.marginStart(2)]}>
            {count > MOST ? `${i18n.number(MOST)}+` : i18n.number(count)}
          </Text>
        )}
        {isWaiting && <View style={[styles.dot, reading.marginStart(3)]} />}
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  strip: {height: TABS_H},
  content: {minWidth: '100%', paddingHorizontal: GUTTER},
  tabs: {flexGrow: 1, height: TABS_H, gap: 20},
  tab: {height: TABS_H, justifyContent: 'center'},
  label: {fontSize: 17, lineHeight: 23, fontWeight: '700', letterSpacing: 0.2},
  dot: {width: 7, height: 7, marginTop: 4, borderRadius: 4, backgroundColor: SPINE_PRIMARY},
  count: {
    fontSize: 11,
    lineHeight: 14,
    fontWeight: '800',
    color: SPINE_PRIMARY,
    transform: [{translateY: -2}],
  },
})
