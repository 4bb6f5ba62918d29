import {useEffect, useMemo, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {rng} from '@/lib/games/random'
import {S} from '@/lib/voz/look/look'
import {TENSE_EMBERS, TENSE_MOTE_PACE, TENSE_MOTES} from '@/lib/voz/look/tension'
import {useIsStill} from '../scene/useIsStill'
import {useTension} from '../scene/useTension'

interface Mote {
  x: number
  y: number
  size: number
  drift: number
  rise: number
  period: number
  delay: number
  alpha: number
  color: string
}

function motes(count: number, seed: number, w: number, h: number): Mote[] {
  const random = rng(seed)
  return Array.from({length: count}, () => ({
    x: random() * w,
    y: h * (0.08 + 0.6 * random()),
    size: 2 + 3 * random(),
    drift: 30 + 70 * random(),
    rise: 10 + 30 * random(),
    period: 7000 + 8000 * random(),
    delay: 6000 * random(),
    alpha: 0.18 + 0.25 * random(),
    color: S.goldBright,
  }))
}

/** Embers and sparks of tense moments: they are in a hurry. */
export const tenseMotes = (w: number, h: number): Mote[] =>
  motes(TENSE_MOTES, 78, w, h).map((mote, at) => ({
    ...mote,
    period: mote.period * TENSE_MOTE_PACE,
    delay: mote.delay * TENSE_MOTE_PACE,
    color: at < TENSE_EMBERS ? S.ember : S.goldBright,
  }))

interface Props {
  w: number
  h: number
  tense?: boolean
}

/** Motes of light that drift over the board. */
export function Air({w, h, tense = false}: Props) {
  const isStill = useIsStill()
  const tension = useTension(tense)
  const [wasTense, setWasTense] = useState(tense)
  if (tense && !wasTense) setWasTense(true)
  const calm = useMemo(() => motes(11, 77, w, h), [w, h])
  const hot = useMemo(() => (wasTense ? tenseMotes(w, h) : []), [wasTense, w, h])
  const glow = useAnimatedStyle(() => ({opacity: tension.get()}))
  if (isStill) return null
  const layer = [StyleSheet.absoluteFill, {pointerEvents: 'none'}] as const
  return (
    <Animated.View style={layer}>
      {calm.map((mote, at) => (
        <MoteView key={at} mote={mote} />
      ))}
      {wasTense && (
        <Animated.View testID="sigTenseMotes" style={[...layer, glow]}>
          {hot.map((mote, at) => (
            <MoteView key={at} mote={mote} />
          ))}
        </Animated.View>
      )}
    </Animated.View>
  )
}

function MoteView({mote}: {mote: Mote}) {
  const {x, y, size, drift, rise, period, delay, alpha, color} = mote
  const phase = useSharedValue(0)
  useEffect(() => {
    const pass = withTiming(1, {duration: period, easing: Easing.linear})
    phase.set(withDelay(delay, withRepeat(pass, -1)))
    return () => cancelAnimation(phase)
  }, [delay, period, phase])
  const style = useAnimatedStyle(() => {
    const t = phase.get()
    return {
      opacity: alpha * Math.sin(Math.PI * t),
      transform: [
        {translateX: x + drift * t},
        {translateY: y - rise * t + 4 * Math.sin(2 * Math.PI * t)},
      ],
    }
  })
  const look = {width: size, height: size, borderRadius: size / 2, backgroundColor: color}
  return <Animated.View style={[styles.mote, look, style]} />
}

const styles = StyleSheet.create({mote: {position: 'absolute', left: 0, top: 0}})
