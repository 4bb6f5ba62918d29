/*
 * Lays out the waiting stage: a card with a scrolling middle and a foot that stays in view. The
 * card is limited to the height the window leaves free, and its middle shrinks first when the
 * content is taller. That middle measures itself and shows a fade while enough rows are hidden
 * below. `Sides` and `Side` put the two teams next to each other, with their content supplied by
 * the caller.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useRef, useState} from 'react'
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {RAIL_W} from '@/components/voz/rail/Rail'
import type {Team} from '@/lib/voz/engine/types'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import {WAIT} from '@/lib/voz/table/waiting'
import {useSafeAreaInsets} from '@/platform/safe-area'

interface Props {
  testID: string
  title: ReactNode
  /** Beside the title. */
  tools?: ReactNode
  /** Stays in sight: what begins the match, or who does. */
  foot: ReactNode
  children: ReactNode
}

/** Where people wait for a match, beside the table's buttons. */
export function WaitingCard({testID, title, tools, foot, children}: Props) {
  const {row, paddingStart} = useReading()
  // The height limit takes off the top inset, the top margin and the larger of the foot margin and
  // the bottom inset, not both. If the window were 390 high, with a top inset of 0, margins of 10
  // and 12 and a bottom inset of 21, the card could reach 390 - 0 - 10 - 21 = 359.
  const {height} = useWindowDimensions()
  const {top, bottom, left, right} = useSafeAreaInsets()
  return (
    <View style={[styles.page, paddingStart(RAIL_W + 20), {paddingTop: top + WAIT.top}]}>
      <View
        testID={testID}
        style={[
          styles.card,
          {maxHeight: height - top - WAIT.top - Math.max(WAIT.foot, bottom)},
          {marginLeft: left, marginRight: right},
        ]}
      >
        <Fading>
          <View style={[row, styles.head]}>
            <View style={styles.title}>{title}</View>
            {tools}
          </View>
          {children}
        </Fading>
        <View style={styles.foot}>{foot}</View>
      </View>
    </View>
  )
}

/** Rows that fade at their foot as long as more of them stand below. */
function Fading({children}: {children: ReactNode}) {
  // The visible height, the content height and the scroll offset arrive in three separate events.
  // A ref gathers them without a render for each, and the missing ones count as 0 until they come.
  const seen = useRef({room: 0, all: 0, y: 0})
  const [hasMore, setMore] = useState(false)
  // Merges one new measure into the ref and works out what is left below. With 200 visible of 320
  // and no scrolling, 120 remain and the fade shows, provided the gap is smaller; at offset 120
  // nothing remains and it goes. A rest no larger than one gap counts as the end. React skips the
  // render when the answer stays the same, so frequent scroll events cost little.
  const see = (change: Partial<typeof seen.current>) => {
    const {room, all, y} = Object.assign(seen.current, change)
    setMore(all - room - y > WAIT.gap)
  }
  // The wrapper may shrink, which lets the list give way and scroll while the foot keeps its
  // height. The fade lies outside the scroll view, so it stays at the lower edge and doesn't move
  // with the rows.
  return (
    <View style={styles.shrinks}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.rows}
        scrollEventThrottle={32}
        onLayout={({nativeEvent: {layout}}) => see({room: layout.height})}
        onContentSizeChange={(_, all) => see({all})}
        onScroll={({nativeEvent: {contentOffset}}) => see({y: contentOffset.y})}
      >
        {children}
      </ScrollView>
      {hasMore && <LinearGradient colors={['rgba(27,21,18,0)', CARD]} style={styles.fade} />}
    </View>
  )
}

/** What they wait for. */
export const WaitingWords = ({children}: {children: string}) => (
  <Text accessibilityLiveRegion="polite" style={styles.wait}>
    {children}
  </Text>
)

/** Both sides of the table, beside each other. */
export function Sides({children}: {children: (team: Team) => ReactNode}) {
  // The result of `map` is a plain array, so whatever `children` returns needs a key of its own,
  // as `TableWaiting` gives with the team.
  const {row} = useReading()
  return <View style={[row, styles.sides]}>{([0, 1] as const).map(children)}</View>
}

interface SideProps {
  testID: string
  name: string
  /** At the end of its head. */
  control?: ReactNode
  children: ReactNode
}

/** One side of the table: its name, and who sits there. */
export function Side({testID, name, control, children}: SideProps) {
  const {row, textStart} = useReading()
  return (
    <View testID={testID} style={styles.side}>
      <View style={[row, styles.sideHead]}>
        <Text accessibilityRole="header" style={[textStart, styles.sideName]}>
          {name}
        </Text>
        {control}
      </View>
      {children}
    </View>
  )
}

/**
 * The fade runs from these same red, green and blue values at zero opacity to this colour, so it
 * melts into the card without a tint. Change both together. Being declared below the components is
 * fine, since they read it when they render.
 */
const CARD = 'rgba(27,21,18,0.88)'

/**
 * `box-none` on the page lets touches beside the card reach what lies beneath it, though the page
 * fills the whole screen. The fade takes no touches either, so the rows under it can still be
 * pressed.
 */
const styles = StyleSheet.create({
  page: {
    ...StyleSheet.absoluteFill,
    paddingRight: 20,
    paddingLeft: 20,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  card: {
    width: '100%',
    maxWidth: 720,
    padding: WAIT.pad,
    gap: WAIT.gap,
    borderRadius: SRADIUS.panel,
    borderCurve: 'continuous',
    borderWidth: 1,
    borderColor: S.glassLine,
    backgroundColor: CARD,
  },
  shrinks: {flexShrink: 1},
  rows: {gap: WAIT.gap + 2},
  fade: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: WAIT.fade,
    pointerEvents: 'none',
  },
  head: {alignItems: 'center', gap: 10, minHeight: 44},
  title: {flex: 1},
  sides: {gap: 20, alignItems: 'flex-start'},
  foot: {minHeight: WAIT.start, justifyContent: 'center'},
  wait: {color: S.textSoft, fontSize: SFONT.base, textAlign: 'center'},
  side: {flex: 1, gap: 2},
  sideHead: {minHeight: 36, alignItems: 'center', justifyContent: 'space-between', gap: 8},
  sideName: {flexShrink: 1, color: S.gold, fontSize: SFONT.mid, fontWeight: '800'},
})
