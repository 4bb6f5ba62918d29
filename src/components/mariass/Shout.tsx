/*
 * Shows a table event as a large stamp with a line of explanation. The kind of the shout alone
 * chooses the words, the colour, the time it stays and whether it shakes; name and call only fill
 * in the sentences. A capot also gets a rain of gold.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import type {Shout as ShoutRecord} from '@/lib/mariass/match/shout'
import {isolated} from '@/lib/strings/text'
import {GoldRain} from '../games/card-table/shout/GoldRain'
import {Stamp, type StampFace} from '../games/card-table/shout/Stamp'
import type {TableLayout} from './layout/layout'

type Kind = ShoutRecord['kind']

/**
 * A kind in neither this list nor RED, such as allPassed or sleep, gets the paper face.
 */
const GOLD: Kind[] = ['contract', 'emjiRight', 'capot']
const RED: Kind[] = ['double', 'emjiWrong', 'sleepFalse', 'sleepBroken', 'teis']
const SHAKES: Kind[] = ['emjiRight', 'emjiWrong', 'sleepBroken']

/** What the table gives each kind of shout, less the time in which it leaves. */
const HOLDS: Record<Kind, number> = {
  contract: 700,
  double: 700,
  allPassed: 900,
  emjiRight: 1800,
  emjiWrong: 1800,
  sleep: 1400,
  sleepFalse: 1400,
  sleepBroken: 1400,
  capot: 1400,
  teis: 1400,
}

const faceOf = (kind: Kind): StampFace =>
  GOLD.includes(kind) ? 'gold' : RED.includes(kind) ? 'red' : 'paper'

interface Props {
  layout: TableLayout
  shout: ShoutRecord | null
  /** Who it is about. */
  name: string
  /** The contract. */
  call: string
}

export function Shout({layout, shout, name, call}: Props) {
  const {t} = useLingui()
  const {inLine} = useReading()
  // Stands after the hooks, which React needs to run in the same order on every render, with or
  // without a shout.
  if (!shout) return null
  const {key, kind} = shout
  // A full Record, so a new kind doesn't compile until it has words here and a time in HOLDS.
  const words: Record<Kind, string> = {
    contract: call,
    double: t({message: 'Double!', context: 'Called over a card table'}),
    allPassed: t`All pass`,
    emjiRight: t`Emji!`,
    emjiWrong: t`Emji?`,
    sleep: t`It sleeps`,
    sleepFalse: t`It doesn’t sleep`,
    sleepBroken: t`It woke up`,
    capot: t`Capot!`,
    teis: t`Teis!`,
  }
  const who = isolated(name)
  // Partial, unlike the words: a kind may go without a line, and the stamp then gets none.
  const lines: Partial<Record<Kind, string>> = {
    contract: t`${who} plays`,
    double: t`${who} doubles ${call}`,
    allPassed: t`The cards are dealt again`,
    emjiRight: t`${who} caught a wrong card`,
    emjiWrong: t`${who} was mistaken`,
    sleep: t`${who} names the sleeping card`,
    sleepFalse: t`${who} was mistaken`,
    sleepBroken: t`${who} loses a trick`,
    capot: t`${who} takes every trick`,
    teis: t`${who} takes no trick`,
  }
  // The key of the shout remounts the layer, so two shouts of the same kind in a row each start
  // their stamp afresh.
  return (
    <View key={key} style={styles.layer}>
      {kind === 'capot' && <GoldRain width={layout.width} />}
      <Stamp
        face={faceOf(kind)}
        words={words[kind]}
        line={lines[kind] && inLine(lines[kind])}
        hold={HOLDS[kind]}
        shakes={SHAKES.includes(kind)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingBottom: '24%',
    pointerEvents: 'none',
  },
})
