/*
 * Draws a teapot and two filled glasses on a round metal tray, in the colours that TEAS holds for
 * the room's tea. Depth comes from paint order alone: shadow, tray, pot, and the glasses last.
 * TRAY_BOX is written by hand to fit the drawing and does not follow it, so whoever moves a shape
 * has to move the box and its steam points too.
 */
import {useId} from 'react'
import {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Stop,
} from 'react-native-svg'
import type {RoomChoice} from '@/lib/voz/look/room'
import {TEAS, WINK} from '@/lib/voz/look/scene-look'

/** What the tray takes in the box of the worlds, and where steam rises from it. */
export const TRAY_BOX = {
  x: 416,
  y: 328,
  w: 140,
  h: 84,
  steam: [
    {x: 450, y: 334},
    {x: 492, y: 364},
    {x: 516, y: 364},
  ],
}

/** The pot stands behind, two glasses in front of it: each where its steam rises. */
export function TeaTray({room}: {room: RoomChoice}) {
  const look = TEAS[room.tea]
  // The shapes find their gradients by id, so useId gives each mounted tray ids of its own; with
  // fixed ids, two trays in different colours could take each other's metal.
  const metal = `pot-${useId()}`
  const plate = `tray-${useId()}`
  // The glasses stand at the x of the last two steam points, whose y of 364 lies 4 above the rims
  // at 368. For x = 492 a glass runs from 485 to 499 at the rim and from 487 to 497 at the foot.
  return (
    <G>
      <Defs>
        <LinearGradient id={metal} x1="0" y1="0" x2="1" y2="0.3">
          <Stop offset={0} stopColor={look.potDeep} />
          <Stop offset={0.32} stopColor={look.potLight} />
          <Stop offset={0.6} stopColor={look.pot} />
          <Stop offset={1} stopColor={look.potDeep} />
        </LinearGradient>
        <RadialGradient id={plate} cx="0.4" cy="0.35" r="0.75">
          <Stop offset={0} stopColor={look.potLight} />
          <Stop offset={0.7} stopColor={look.tray} />
          <Stop offset={1} stopColor={look.potDeep} />
        </RadialGradient>
      </Defs>
      <Ellipse cx={488} cy={396} rx={66} ry={15} fill={WINK.shadow} />
      <Ellipse cx={482} cy={390} rx={64} ry={15} fill={`url(#${plate})`} />
      <Ellipse
        cx={482}
        cy={389}
        rx={54}
        ry={11.5}
        fill="none"
        stroke={look.potDeep}
        strokeWidth={1}
        opacity={0.6}
      />
      {/* Handle, spout, belly, lid. */}
      <Path
        d="M440 352Q418 352 422 370Q425 380 438 379"
        fill="none"
        stroke={look.potDeep}
        strokeWidth={4}
      />
      <Path d="M464 376Q480 372 480 352L487 346L486 357Q486 380 466 384Z" fill={`url(#${metal})`} />
      <Path
        d="M440 344H464Q478 362 470 380Q466 388 452 388Q438 388 434 380Q426 362 440 344Z"
        fill={`url(#${metal})`}
      />
      <Path d="M438 345Q452 326 466 345Z" fill={`url(#${metal})`} />
      <Path d="M438 345H466" stroke={look.potDeep} strokeWidth={1.4} />
      <Circle cx={452} cy={333} r={2.8} fill={look.potLight} />
      {[492, 516].map(x => (
        <G key={x}>
          <Path d={`M${x - 7} 368H${x + 7}L${x + 5} 390H${x - 5}Z`} fill={look.glass} />
          <Path d={`M${x - 6.4} 374H${x + 6.4}L${x + 5} 389H${x - 5}Z`} fill={look.tea} />
          <Ellipse cx={x} cy={374} rx={6.4} ry={1.6} fill="#F0D9A8" />
          <Path d={`M${x - 6.6} 370H${x + 6.6}`} stroke={look.potLight} strokeWidth={1} />
          <Path
            d={`M${x - 4} 376L${x - 3} 387`}
            stroke="#FFFFFF"
            strokeWidth={1.2}
            opacity={0.55}
          />
        </G>
      ))}
    </G>
  )
}
