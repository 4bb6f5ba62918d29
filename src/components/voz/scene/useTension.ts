import {useEffect} from 'react'
import {
  Easing,
  ReduceMotion,
  type SharedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {TENSION_MS} from '@/lib/voz/look/tension'

/** 0 in calm play, 1 in tense moments. It is light, not motion: it comes and goes for everybody. */
export function useTension(tense: boolean): SharedValue<number> {
  const tension = useSharedValue(tense ? 1 : 0)
  useEffect(() => {
    tension.set(
      withTiming(tense ? 1 : 0, {
        duration: TENSION_MS,
        easing: Easing.inOut(Easing.quad),
        reduceMotion: ReduceMotion.Never,
      }),
    )
  }, [tense, tension])
  return tension
}
