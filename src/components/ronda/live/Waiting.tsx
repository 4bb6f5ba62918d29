import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Cloth} from '@/components/card-table/cloth/Cloth'
import {LivePlace} from '@/components/card-table/live/LivePlace'
import {LiveStart} from '@/components/card-table/live/LiveStart'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {FONT, T} from '@/lib/games/look/table'
import {R} from '@/lib/ronda/look'
import {useRondaLayout} from '../layout/useRondaLayout'

export interface RondaFace {
  name: string
  avatar: string | null
}

interface Props {
  /** The host, and whoever sits across; null is the house. */
  faces?: readonly [RondaFace, RondaFace | null]
  note?: string
  onStart?: () => void
}

const TONES = {high: R.feltHigh, mid: R.feltMid, low: R.feltLow, edge: R.feltEdge}

/** The cloth before the cards are dealt. */
export function Waiting({faces, note, onStart}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {felt} = useRondaLayout(2)
  return (
    <View style={styles.page}>
      <View style={[styles.felt, {left: felt.x, top: felt.y}]}>
        <Cloth
          width={felt.w}
          height={felt.h}
          light={{x: felt.w / 2, y: felt.h * 0.46}}
          tones={TONES}
        />
      </View>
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
    </View>
  )
}

const styles = StyleSheet.create({
  page: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 16},
  felt: {position: 'absolute'},
  title: {color: R.goldBright, fontSize: FONT.display, lineHeight: 38, fontWeight: '900'},
  faces: {alignItems: 'center', gap: 8},
  note: {color: T.text, fontSize: FONT.base, fontWeight: '600', textAlign: 'center'},
})
