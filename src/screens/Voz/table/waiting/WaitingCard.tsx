import type {ReactNode} from 'react'
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RAIL_W} from '@/components/sig/rail/Rail'
import {Text} from '@/components/Text/Text'
import type {Team} from '@/lib/sig/engine/types'
import {S, SFONT, SRADIUS} from '@/lib/sig/look/look'
import {WAIT} from '@/lib/sig/table/waiting'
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
        <ScrollView
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.rows}
        >
          <View style={[row, styles.head]}>
            <View style={styles.title}>{title}</View>
            {tools}
          </View>
          {children}
        </ScrollView>
        <View style={styles.foot}>{foot}</View>
      </View>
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

const styles = StyleSheet.create({
  page: {
    ...StyleSheet.absoluteFill,
    ...{paddingRight: 20, paddingLeft: 20, alignItems: 'center', pointerEvents: 'box-none'},
  },
  card: {
    ...{width: '100%', maxWidth: 720, padding: WAIT.pad, gap: WAIT.gap},
    ...{borderRadius: SRADIUS.panel, borderCurve: 'continuous', borderWidth: 1},
    ...{borderColor: S.glassLine, backgroundColor: 'rgba(27,21,18,0.88)'},
  },
  rows: {gap: WAIT.gap + 2},
  head: {alignItems: 'center', gap: 10, minHeight: 44},
  title: {flex: 1},
  sides: {gap: 20, alignItems: 'flex-start'},
  foot: {minHeight: WAIT.start, justifyContent: 'center'},
  wait: {color: S.textSoft, fontSize: SFONT.base, textAlign: 'center'},
  side: {flex: 1, gap: 2},
  sideHead: {minHeight: 36, alignItems: 'center', justifyContent: 'space-between', gap: 8},
  sideName: {flexShrink: 1, color: S.gold, fontSize: SFONT.mid, fontWeight: '800'},
})
