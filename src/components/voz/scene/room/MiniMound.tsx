/*
 * Draws a sand mound with four rows of ten holes, a twig, a shell and a fan of sticks, at fixed
 * places in the drawing around it, so it needs an Svg as its host. The holes are worked out once
 * on loading: an outer row reaches (108 - 12) * 0.95 = 91.2 to each side of x = 296, a middle row
 * 98.8.
 */
import {useId} from 'react'
import {Defs, Ellipse, G, Path, RadialGradient, Rect, Stop} from 'react-native-svg'
import {S} from '@/lib/voz/look/look'
import {WINK} from '@/lib/voz/look/scene-look'

/** The end holes of the middle rows stand further out than those of the outer ones. */
export const MOUND_HOLES = [0, 1, 2, 3].flatMap(j =>
  Array.from({length: 10}, (_, k) => ({
    x: 296 + ((k - 4.5) / 4.5) * (108 - 8 * Math.abs(j - 1.5)) * 0.95,
    y: 377 + 9 * j,
  })),
)

/**
 * Each stick lies 2.6 lower than the one before and is turned 1.6 degrees further about the same
 * point, from -14 to -2.8, which opens the fan. Sticks 0, 3 and 6 stay plain wood; the others get
 * a painted strip.
 */
const STICKS = [0, 1, 2, 3, 4, 5, 6, 7]

/** A small board with its throwing sticks. */
export function MiniMound() {
  const sand = `mound-${useId()}`
  return (
    <G>
      <Defs>
        <RadialGradient id={sand} cx="0.42" cy="0.35" r="0.7">
          <Stop offset={0} stopColor={S.sandHigh} />
          <Stop offset={0.7} stopColor={S.sand} />
          <Stop offset={1} stopColor={S.sandLow} />
        </RadialGradient>
      </Defs>
      <Ellipse cx={302} cy={402} rx={136} ry={26} fill={WINK.shadow} />
      <Ellipse cx={296} cy={392} rx={132} ry={30} fill={`url(#${sand})`} />
      {MOUND_HOLES.map(({x, y}) => (
        <Ellipse
          key={`${x} ${y}`}
          cx={x}
          cy={y}
          rx={3.6}
          ry={1.6}
          fill={S.sandDeep}
          opacity={0.75}
        />
      ))}
      <Path d="M242 399L245 386" stroke={S.twig} strokeWidth={2.4} />
      <Ellipse cx={338} cy={386} rx={4} ry={3} fill={S.shell} />
      {STICKS.map(k => (
        <G key={k} rotation={-14 + 1.6 * k} origin="300, 430">
          <Rect x={236} y={424 + 2.6 * k} width={120} height={4} rx={2} fill={S.wood} />
          {k % 3 !== 0 && (
            <Rect
              x={252}
              y={424 + 2.6 * k}
              width={88}
              height={4}
              fill={S.paintBrown}
              opacity={0.7}
            />
          )}
        </G>
      ))}
    </G>
  )
}
