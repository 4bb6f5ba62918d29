import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {cap, FONT, INK, RADIUS, T} from '@/lib/games/look/table'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {DoorMark} from '../marks/marks'

const SIDE = 16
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
  const {t} = useLingui()
  const {mirror, atStart} = useReading()
  const {top, bottom} = useSafeAreaInsets()
  return (
    <View testID={testID} style={styles.page}>
      <LinearGradient colors={[INK.lobbyTop, INK.lobbyBottom]} style={StyleSheet.absoluteFill} />
      <ScrollView
        contentContainerStyle={[
          styles.body,
          {paddingTop: top + 64, paddingBottom: bottom + 32, maxWidth: WIDEST},
        ]}
      >
        {children}
      </ScrollView>
      <View style={[styles.door, {top: top + 8}, atStart(14)]}>
        <Press
          testID="tableLobbyBack"
          role="button"
          accessibilityLabel={t`Back`}
          hitSlop={4}
          onPress={onClose}
          style={styles.round}
        >
          <View style={mirror}>
            <DoorMark face="back" />
          </View>
        </Press>
      </View>
    </View>
  )
}

interface ButtonProps {
  testID: string
  label: string
  line?: string
  hint?: string
  onPress: () => void
}

/** The way to the table. */
export const PlayButton = ({testID, label, line, hint, onPress}: ButtonProps) => (
  <Press
    testID={testID}
    role="button"
    accessibilityHint={hint}
    onPress={onPress}
    style={styles.play}
  >
    <Text style={styles.playWord}>{label}</Text>
    {!!line && <Text style={styles.playLine}>{line}</Text>}
  </Press>
)

export const QuietButton = ({testID, label, onPress}: ButtonProps) => (
  <Press testID={testID} role="button" onPress={onPress} style={styles.quiet}>
    <Text style={styles.quietWord}>{label}</Text>
  </Press>
)

export function LobbyTitle({children}: {children: string}) {
  const {textStart} = useReading()
  return (
    <Text accessibilityRole="header" style={[textStart, styles.title]}>
      {children}
    </Text>
  )
}

/** What somebody has done so far. */
export function Stats({stats}: {stats: readonly {value: string; label: string}[]}) {
  const {row} = useReading()
  return (
    <View style={[row, styles.stats]}>
      {stats.map(({value, label}) => (
        <View key={label} accessible accessibilityLabel={`${label}: ${value}`} style={styles.stat}>
          <Text style={[styles.figure, a.tabular]}>{value}</Text>
          <Text numberOfLines={1} style={styles.fact}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  )
}

const HEIGHT = 58

const styles = StyleSheet.create({
  page: {...StyleSheet.absoluteFill, backgroundColor: T.night},
  body: {width: '100%', alignSelf: 'center', paddingHorizontal: SIDE, gap: 12},
  door: {position: 'absolute'},
  round: {
    ...{width: 44, height: 44, borderRadius: 22, backgroundColor: T.glass},
    ...{alignItems: 'center', justifyContent: 'center'},
    ...{borderWidth: StyleSheet.hairlineWidth, borderColor: T.glassLine},
  },
  play: {
    ...{minHeight: HEIGHT, marginTop: 10, borderRadius: cap(HEIGHT), backgroundColor: T.gold},
    ...{alignItems: 'center', justifyContent: 'center', paddingVertical: 8},
  },
  playWord: {color: T.ink, fontSize: FONT.title, fontWeight: '900'},
  playLine: {color: INK.goldInk, fontSize: FONT.small, fontWeight: '700'},
  quiet: {
    ...{minHeight: 48, borderRadius: 24, backgroundColor: T.chip},
    ...{alignItems: 'center', justifyContent: 'center'},
  },
  quietWord: {color: T.text, fontSize: FONT.lead, fontWeight: '700'},
  title: {color: T.textSoft, fontSize: FONT.mid, fontWeight: '800', marginTop: 12},
  stats: {gap: 10, marginTop: 12},
  stat: {
    ...{flex: 1, alignItems: 'center', gap: 2, paddingVertical: 12, paddingHorizontal: 4},
    ...{borderRadius: RADIUS.tile, backgroundColor: T.chip},
  },
  figure: {color: T.text, fontSize: FONT.head, fontWeight: '900'},
  fact: {color: T.textSoft, fontSize: FONT.body},
})
