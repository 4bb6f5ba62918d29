import {makeMutable, type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {useNativeGlassActive} from '@/components/glass/native'
import {useTheme} from '@/components/theme'
import {towardsWatch} from '@/state/home/home-rooms/watch-look'
import {Ground} from './Ground'

const NONE = makeMutable(0)
const ALL = makeMutable(1)

const LIGHT = {
  fill: 'rgba(255,255,255,0.93)',
  lift: {boxShadow: '0 0 0 0.5px rgba(11,13,17,0.08), 0 6px 22px rgba(11,13,17,0.13)'},
}
const DARK = {
  fill: 'rgba(33,36,41,0.93)',
  lift: {boxShadow: '0 0 0 0.5px rgba(255,255,255,0.09), 0 6px 22px rgba(0,0,0,0.5)'},
}

/** What all pieces of the bar are made of; black over the Watch page, by its weight. */
export function useGlass(watchWeight: SharedValue<number> = NONE) {
  const isLight = useTheme().name === 'light'
  const nativeGlassActive = useNativeGlassActive()
  const {fill, lift} = isLight ? LIGHT : DARK
  const pillAnim = useAnimatedStyle(() => ({
    backgroundColor: towardsWatch(fill, watchWeight.get()),
  }))
  const hairlineStyle = useAnimatedStyle(() => ({opacity: 1 - watchWeight.get()}))
  const ground = (
    <Ground
      nativeGlassActive={nativeGlassActive}
      isLight={isLight}
      pillAnim={pillAnim}
      hairlineStyle={hairlineStyle}
      overVideo={false}
      weightSV={ALL}
    />
  )
  return {ground, lift: nativeGlassActive ? undefined : lift}
}
