import {StyleSheet, View} from 'react-native'
import Svg, {Circle, G, Path} from 'react-native-svg'
import {Room} from '@/components/voz/scene/room/Room'
import {VH, VW} from '@/components/voz/scene/worlds/size'
import {WorldBack} from '@/components/voz/scene/worlds/WorldBack'
import {NIGHT, S, SRADIUS} from '@/lib/voz/look/look'
import type {WorldChoice} from '@/lib/voz/look/room'

/** All of the floor and as much of the sky as a small picture needs, or the corner with the player's things. */
const VIEWS = {
  world: `0 60 ${VW} ${VH - 60}`,
  things: '0 130 500 330',
}

interface Props extends WorldChoice {
  border: string
  view?: keyof typeof VIEWS
}

/** A world as it looks with the player's own things in it. */
export const Picture = ({world, room, border, view = 'world'}: Props) => (
  <View aria-hidden style={[styles.picture, {borderColor: border}]}>
    <Svg width="100%" height="100%" viewBox={VIEWS[view]} preserveAspectRatio="xMidYMid slice">
      <WorldBack world={world} />
      {world === 'night' && <StillFire />}
      <Room room={room} />
    </Svg>
  </View>
)

/** In the scene it flickers. */
const StillFire = () => (
  <G x={580} y={392}>
    <Circle cy={-10} r={60} fill={NIGHT.fire} opacity={0.14} />
    <Path d={tongue(17, 46)} fill={NIGHT.fireDeep} />
    <Path d={tongue(12, 33)} fill={NIGHT.fire} />
    <Path d={tongue(7, 19)} fill={NIGHT.fireCore} />
  </G>
)

const tongue = (wide: number, high: number) =>
  `M0 0C${-1.6 * wide} ${-0.1 * high} ${-wide} ${-0.6 * high} 0 ${-high}` +
  `C${wide} ${-0.6 * high} ${1.6 * wide} ${-0.1 * high} 0 0Z`

const styles = StyleSheet.create({
  picture: {
    aspectRatio: 1.5,
    overflow: 'hidden',
    borderWidth: 2,
    backgroundColor: S.sandEdgeTop,
    borderRadius: SRADIUS.tile,
    borderCurve: 'continuous',
  },
})
