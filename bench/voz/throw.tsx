/*
 * Draws either the full board scene or a crowd of plain animated views, and lets whoever drives
 * the page start a throw in each. Both show and throwSticks get their plan from greatThrow, so the
 * plain views are as many as the scene's moving parts by viewsOf. show has to come first: mounting
 * PlainViews fills flights.plain, and a mounted Match then only receives its plan as a new prop.
 */
import {createRoot} from 'react-dom/client'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {stickArt} from '@/components/voz/art'
import {Air} from '@/components/voz/board/Air'
import {Puffs} from '@/components/voz/board/Puffs'
import {Sticks} from '@/components/voz/board/Sticks'
import {Dressing} from '@/components/voz/scene/Dressing'
import {throwSticks} from '@/lib/voz/engine/board'
import {applySig, newSigGame} from '@/lib/voz/engine/engine'
import {S} from '@/lib/voz/look/look'
import {FIRST_ROOM} from '@/lib/voz/look/room'
import {planOf} from '@/lib/voz/plan/plan'
import type {SigPlan} from '@/lib/voz/plan/types'
import {makeStage} from '@/lib/voz/stage/stage'

const W = 844
const H = 390
const state = newSigGame({seed: 1, rules: {holes: 21, openStart: true}})
/**
 * The 21 is the number of holes in the rules above, and the two change together.
 */
const stage = makeStage(W, H, 21, state.seats, {top: 0, bottom: 0, left: 47, right: 47})

/** A throw that frees pieces, so that sand flies, too. */
function greatThrow(seq: number): SigPlan {
  // Counts upward from seq until a throw of eight sticks is named 'hajba' first. Neighbouring
  // values of seq may end at the same throw: if 5 is the first that fits, then 3 and 4 stop there,
  // too.
  let rng = seq
  while (throwSticks(8, rng)[0].name !== 'hajba') rng++
  // A copy, so the shared starting state stays the same for each throw.
  const before = {...state, rng}
  const after = applySig(before, {type: 'throw', seat: state.turn})
  return planOf({before, ...after, seq, stage, seed: 7})
}

/** Each stick has four moving views, each puff its cloud and seven grains; the air has 16 motes. */
const viewsOf = ({puffs}: SigPlan) => 8 * 4 + puffs.length * 8 + 16 + 1

const inOut = Easing.inOut(Easing.quad)

/**
 * The remainders keep the goals spread over the page: at = 30 ends 1110 % 844 = 266 across and
 * 1590 % 390 = 30 down, turned by 270 degrees. All views read one shared flight, so a single
 * timing moves them all.
 */
function Plain({at, flight}: {at: number; flight: SharedValue<number>}) {
  const style = useAnimatedStyle(() => {
    const way = flight.get()
    return {
      opacity: 0.4 + 0.6 * way,
      transform: [
        {translateX: ((at * 37) % W) * way},
        {translateY: ((at * 53) % H) * way},
        {rotate: `${at * 9 * way}deg`},
      ],
    }
  })
  return <Animated.View style={[styles.plain, style]} />
}

function PlainViews({plan}: {plan: SigPlan}) {
  const flight = useSharedValue(0)
  // Assigned anew with each render, so that the function holds the length of the plan last passed
  // in.
  flights.plain = () => {
    // Without the step back to 0, a second flight would start at its goal and nothing would move.
    flight.set(0)
    flight.set(withTiming(1, {duration: plan.length, easing: inOut}))
  }
  // A plan with 3 puffs gives 32 + 24 + 16 + 1 = 73 views.
  return Array.from({length: viewsOf(plan)}, (_, at) => <Plain key={at} at={at} flight={flight} />)
}

const flights: {plain?: () => void} = {}
const root = createRoot(document.getElementById('root') as HTMLElement)

/**
 * Without a plan the sticks are held. Passing one lets them go and gives the puffs their plan.
 */
const Match = ({plan}: {plan?: SigPlan}) => (
  <View style={styles.page}>
    <Dressing stage={stage} world="khaima" room={FIRST_ROOM} tense />
    <Sticks stage={stage} plan={plan} isHeld={!plan} art={stickArt} lie={() => undefined} />
    <Puffs plan={plan} />
    <Air w={W} h={H} tense />
  </View>
)

Object.assign(globalThis, {
  show(isPlain: boolean) {
    const plan = greatThrow(1)
    // The different keys and components make React take one scene down before the other is
    // mounted, so they never draw together.
    root.render(isPlain ? <PlainViews key="plain" plan={plan} /> : <Match key="match" />)
  },
  /** Throws, and tells how long that takes. */
  throwSticks(isPlain: boolean, seq: number): number {
    const plan = greatThrow(seq)
    // The same key as in show keeps the mounted scene, so the throw is an update and the cost of
    // mounting stays out of it.
    if (isPlain) flights.plain?.()
    else root.render(<Match key="match" plan={plan} />)
    return plan.length
  },
})

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: S.sand},
  plain: {position: 'absolute', width: 60, height: 10, backgroundColor: S.wood},
})
