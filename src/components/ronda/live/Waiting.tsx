/*
 * Shows the empty cloth until there is a match, for the host as well as for those who watch. The
 * felt is sized from the table's box and laid out absolutely, and the words are centred over it.
 * What stands below the title depends on the props: the two places if `faces` is given, then a
 * start button or a note.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Cloth} from '@/components/games/card-table/cloth/Cloth'
import {InFullSize} from '@/components/games/card-table/drawn-scale'
import {LivePlace} from '@/components/games/card-table/live/LivePlace'
import {LiveStart} from '@/components/games/card-table/live/LiveStart'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {FONT, T} from '@/lib/games/look/table'
import {R} from '@/lib/ronda/look'
import {useRondaLayout} from '../layout/useRondaLayout'

interface RondaFace {
  name: string
  avatar: string | null
}

interface Props {
  /** The host, and whoever sits across; null is the house. */
  faces?: readonly [RondaFace, RondaFace | null]
  /**
   * Shown only where there is no `onStart`: the button takes its place.
   */
  note?: string
  onStart?: () => void
}

/** The wood around the cloth. */
const RIM = 10
/**
 * The colours of Ronda's felt under the names that the shared `Cloth` takes.
 */
const TONES = {high: R.feltHigh, mid: R.feltMid, low: R.feltLow, edge: R.feltEdge}

/** The cloth before the cards are dealt. */
export function Waiting({faces, note, onStart}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  // Only the size of the table is used here, and that doesn't depend on the number of players.
  const {width, height} = useRondaLayout(2)
  // The rim is taken off on both sides: a table 360 wide has a cloth of 340.
  const felt = {width: width - 2 * RIM, height: height - 2 * RIM}
  return (
    <View style={styles.page}>
      <View style={styles.felt}>
        <Cloth {...felt} light={{x: felt.width / 2, y: felt.height * 0.46}} tones={TONES} />
      </View>
      <InFullSize style={styles.words}>
        <Text accessibilityRole="header" style={styles.title}>
          Ronda
        </Text>
        {faces && (
          <View style={[row, styles.faces]}>
            <LivePlace name={faces[0].name} person={faces[0]} sign="+" />
            <Text aria-hidden style={styles.title}>
              ·
            </Text>
            <LivePlace name={t`The house`} person={faces[1]} sign="♣" />
          </View>
        )}
        {onStart ? (
          <LiveStart
            testID="liveRondaStart"
            label={t`Start the game`}
            hint={t`The match begins for everybody who watches`}
            onPress={onStart}
          />
        ) : (
          !!note && (
            <Text accessibilityLiveRegion="polite" style={styles.note}>
              {note}
            </Text>
          )
        )}
      </InFullSize>
    </View>
  )
}

/**
 * `felt` is out of the flow, so the page centres the words as if they were alone. Their side
 * padding of 40 keeps them well inside the rim.
 */
const styles = StyleSheet.create({
  page: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: R.night,
  },
  words: {alignItems: 'center', gap: 16, paddingHorizontal: 4 * RIM},
  felt: {position: 'absolute', left: RIM, top: RIM},
  title: {color: R.goldBright, fontSize: FONT.display, lineHeight: 38, fontWeight: '900'},
  faces: {alignItems: 'center', gap: 8},
  note: {color: T.text, fontSize: FONT.base, fontWeight: '600', textAlign: 'center'},
})
