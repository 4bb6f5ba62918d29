/*
 * Supplies the parts a lobby is built from: the page itself, a plain button, a section title and a
 * row of figures. The page stacks a background gradient, a scrolling column and a way back that
 * doesn't scroll. The column is limited in width and centred, and its side padding is the same
 * constant that `useLobbyWidth` subtracts. Content sized with that hook therefore fits the column
 * exactly.
 */
import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {FONT, INK, RADIUS, T} from '@/lib/games/look/table'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {BackDoor} from '../marks/BackDoor'
import {Glow} from './Glow'
import {LiveDot} from './LiveDot'

/**
 * Padding on either side of the column. A window 390 wide leaves 390 - 32 = 358 for content.
 */
const SIDE = 16
/**
 * Limits the column on large screens: a window 1024 wide leaves 480 - 32 = 448 for content.
 */
const WIDEST = 480

/** How wide things in a lobby are. */
export const useLobbyWidth = () => Math.min(useWindowDimensions().width, WIDEST) - 2 * SIDE

interface PageProps {
  testID: string
  onClose: () => void
  children: ReactNode
}

/** The dark room before a card table. */
export function LobbyPage({testID, onClose, children}: PageProps) {
  const {top, bottom} = useSafeAreaInsets()
  // The full column with its padding, unlike `useLobbyWidth`, because the glow lies behind the
  // padding too.
  const width = Math.min(useWindowDimensions().width, WIDEST)
  // The glow comes first inside the scroll view, so it lies behind the children and scrolls away
  // with them. The way back stands after the scroll view, so it stays on top. It ends 52 below the
  // safe area (8 + 44), and the padding of 64 keeps the content clear of it at the start.
  return (
    <View testID={testID} style={styles.page}>
      <LinearGradient colors={[INK.lobbyTop, INK.lobbyBottom]} style={StyleSheet.absoluteFill} />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.body,
          {paddingTop: top + 64, paddingBottom: bottom + 32, maxWidth: WIDEST},
        ]}
      >
        <View style={styles.glow}>
          <Glow width={width} />
        </View>
        {children}
      </ScrollView>
      <BackDoor testID="tableLobbyBack" onPress={onClose} />
    </View>
  )
}

interface ButtonProps {
  testID: string
  label: string
  onPress: () => void
}

/**
 * Has no label of its own for accessibility; its visible text serves as the name.
 */
export const QuietButton = ({testID, label, onPress}: ButtonProps) => (
  <Press testID={testID} role="button" onPress={onPress} style={styles.quiet}>
    <Text style={styles.quietWord}>{label}</Text>
  </Press>
)

interface TitleProps {
  children: string
  /** It tells of this moment. */
  isLive?: boolean
}

/**
 * Announced as a header; the dot beside it is hidden from accessibility, so `isLive` changes just
 * the picture.
 */
export function LobbyTitle({children, isLive = false}: TitleProps) {
  const {row} = useReading()
  return (
    <View style={[row, styles.titleRow]}>
      {isLive && <LiveDot />}
      <Text accessibilityRole="header" style={styles.title}>
        {children}
      </Text>
    </View>
  )
}

/** What somebody has done so far. */
export function Stats({stats}: {stats: readonly {value: string; label: string}[]}) {
  // Joins label and value into one phrase, since each figure is a single accessible element.
  const named = useNamed()
  const {row} = useReading()
  // The label is the key, so two figures in one row mustn't share a label.
  return (
    <View style={[row, styles.stats]}>
      {stats.map(({value, label}) => (
        <View key={label} accessible accessibilityLabel={named(label, value)} style={styles.stat}>
          <Text style={[styles.figure, a.tabular]}>{value}</Text>
          <Text numberOfLines={1} style={styles.fact}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {...StyleSheet.absoluteFill, backgroundColor: T.night},
  body: {width: '100%', alignSelf: 'center', paddingHorizontal: SIDE, gap: 12},
  glow: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  quiet: {
    minHeight: 48,
    borderRadius: 24,
    backgroundColor: T.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
  quietWord: {color: T.text, fontSize: FONT.lead, fontWeight: '700'},
  titleRow: {alignItems: 'center', gap: 8, marginTop: 12},
  title: {color: T.textSoft, fontSize: FONT.mid, fontWeight: '800'},
  stats: {gap: 10, marginTop: 12},
  stat: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 12,
    paddingHorizontal: 4,
    borderRadius: RADIUS.tile,
    backgroundColor: T.chip,
  },
  figure: {color: T.text, fontSize: FONT.head, fontWeight: '900'},
  fact: {color: T.textSoft, fontSize: FONT.body},
})
