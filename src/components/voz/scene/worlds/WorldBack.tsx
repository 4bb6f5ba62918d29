/*
 * Puts a world together from two layers: sky, floor and sand lines, which differ only in colour,
 * and over them the scenery of that world. The order is needed, since the sceneries leave parts
 * open for the sky to show.
 */
import {type ComponentType, useId} from 'react'
import {Defs, G, LinearGradient, Path, Rect, Stop} from 'react-native-svg'
import type {WorldId} from '@/lib/voz/look/look'
import {WINK, WORLDS} from '@/lib/voz/look/scene-look'
import {AtayBack} from './Atay'
import {KhaimaBack} from './Khaima'
import {KsarBack} from './Ksar'
import {NightBack} from './Night'
import {FLOOR, VH, VW} from './size'

/**
 * Partial, so a world without an entry is allowed: it gets sky and floor alone.
 */
const sceneries: Partial<Record<WorldId, ComponentType>> = {
  khaima: KhaimaBack,
  atay: AtayBack,
  night: NightBack,
  ksar: KsarBack,
}

/** One world, in a box of `VW` by `VH`. It stands still; what moves lies over it. */
export function WorldBack({world}: {world: WorldId}) {
  const Scenery = sceneries[world]
  return (
    <G>
      <SkyAndFloor world={world} />
      {Scenery && <Scenery />}
    </G>
  )
}

const LINES = [0, 1, 2, 3, 4].map(i => {
  const y = 28 * i
  const middle = `${560 + 12 * i} ${326 + y}`
  // T mirrors the control point before it, so the line swings on smoothly past the right edge. For
  // i = 0 it runs from -40 322 through 560 326 to 1080 318.
  return `M${-40 + 37 * i} ${322 + y}Q${260 + 24 * i} ${312 + y} ${middle}T1080 ${318 + y}`
})

function SkyAndFloor({world}: {world: WorldId}) {
  const id = useId()
  const sky = `sky-${world}-${id}`
  const floor = `floor-${world}-${id}`
  // Offsets are given for three sky colours and two ground colours. The colours also serve as
  // keys, so they must differ within one list.
  const look = WORLDS[world]
  return (
    <G>
      <Defs>
        <LinearGradient id={sky} x1="0" y1="0" x2="0" y2="1">
          {look.sky.map((colour, i) => (
            <Stop key={colour} offset={[0, 0.6, 1][i]} stopColor={colour} />
          ))}
        </LinearGradient>
        <LinearGradient id={floor} x1="0" y1="0" x2="0" y2="1">
          {look.ground.map((colour, i) => (
            <Stop key={colour} offset={i} stopColor={colour} />
          ))}
        </LinearGradient>
      </Defs>
      <Rect width={VW} height={FLOOR} fill={`url(#${sky})`} />
      <Rect y={FLOOR} width={VW} height={VH - FLOOR} fill={`url(#${floor})`} />
      <Path d={LINES.join('')} fill="none" stroke={WINK.shadowSoft} strokeWidth={1.2} />
    </G>
  )
}
