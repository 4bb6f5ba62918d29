/*
 * Turns a list of plain shapes into SVG of a given width. It first looks for groups that occur
 * more than once and for the gradients in use, and puts both into Defs; then it draws the list,
 * with a reference wherever a repeated group stands. Every id and every reference to one carries
 * the drawing's own key, because many cards share a screen.
 */
import Svg, {
  Circle,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
  Text,
  Use,
} from 'react-native-svg'
import {useDrawingKey} from '@/components/star/drawing'
import {RONDA_RATIO} from '@/lib/ronda/look'
import {GRADIENTS} from './gradients'
import {gradientsIn, type Paint, type Shape} from './shapes'

interface Drawer {
  /** Before every name, since names count for the whole screen. */
  key: string
  /** What the drawing holds more than once: it is made once, and used. */
  repeated: readonly (readonly Shape[])[]
}

/**
 * The key goes in right after 'url(#', so 'url(#paper)' with the key 'k1' becomes 'url(#k1paper)'.
 * Plain colours and undefined come through as they are.
 */
function paint({key}: Drawer, {fill, stroke, sw, op, round}: Paint) {
  const ink = (value?: string) => value?.replace('url(#', `url(#${key}`)
  return {
    fill: ink(fill),
    stroke: ink(stroke),
    strokeWidth: sw,
    opacity: op,
    ...(round && ({strokeLinecap: 'round', strokeLinejoin: 'round'} as const)),
  }
}

function draw(shape: Shape, index: number, drawer: Drawer) {
  if (shape.k === 'g') {
    // Found by identity, not by content: two groups count as the same part if they hold the very
    // same array. Each Use keeps its own transform, so one sign can stand in many places.
    const known = drawer.repeated.indexOf(shape.c)
    if (known >= 0)
      return <Use key={index} href={`#${drawer.key}part${known}`} transform={shape.t} />
    return (
      <G key={index} transform={shape.t}>
        {shape.c.map((child, at) => draw(child, at, drawer))}
      </G>
    )
  }
  const look = paint(drawer, shape)
  switch (shape.k) {
    case 'rect': {
      const {x, y, w, h, rx} = shape
      return <Rect key={index} x={x} y={y} width={w} height={h} rx={rx} {...look} />
    }
    case 'circle':
      return <Circle key={index} cx={shape.cx} cy={shape.cy} r={shape.r} {...look} />
    case 'ellipse': {
      const {cx, cy, rx, ry} = shape
      return <Ellipse key={index} cx={cx} cy={cy} rx={rx} ry={ry} {...look} />
    }
    case 'path':
      return <Path key={index} d={shape.d} {...look} />
    case 'text':
      return (
        <Text
          key={index}
          x={shape.x}
          y={shape.y}
          fontFamily="Inter-Bold"
          fontSize={shape.size}
          fontWeight={shape.weight}
          textAnchor={shape.anchor}
          letterSpacing={shape.ls}
          {...look}
        >
          {shape.s}
        </Text>
      )
  }
}

/**
 * Walks the groups at any depth and returns the lists met more than once, in a fixed order that
 * gives each part its number.
 */
function repeatedIn(shapes: readonly Shape[], once = new Set<readonly Shape[]>()) {
  const again = new Set<readonly Shape[]>()
  const visit = (list: readonly Shape[]) => {
    for (const shape of list) {
      if (shape.k !== 'g') continue
      // A list met again isn't entered a second time; otherwise whatever lies inside it would
      // count as repeated too, though it is drawn once within the shared part.
      if (once.has(shape.c)) again.add(shape.c)
      else {
        once.add(shape.c)
        visit(shape.c)
      }
    }
  }
  visit(shapes)
  return [...again]
}

function Gradient({id, name}: {id: string; name: string}) {
  const {kind, at, stops} = GRADIENTS[name]
  const colours = stops.map(([offset, ink, opacity = 1]) => (
    <Stop key={offset} offset={offset} stopColor={ink} stopOpacity={opacity} />
  ))
  // A linear gradient reads these as two points, a radial one as centre and radius and leaves the
  // fourth aside.
  const [a, b, c, d] = at
  return kind === 'linear' ? (
    <LinearGradient id={id} x1={a} y1={b} x2={c} y2={d}>
      {colours}
    </LinearGradient>
  ) : (
    <RadialGradient id={id} cx={a} cy={b} r={c}>
      {colours}
    </RadialGradient>
  )
}

interface Props {
  shapes: readonly Shape[]
  width: number
}

/** A card's drawing, as wide as asked. */
export function Drawing({shapes, width}: Props) {
  const key = useDrawingKey()
  const repeated = repeatedIn(shapes)
  // Parts are drawn child by child inside Defs. Passing the whole group to draw there would make a
  // part refer to itself.
  const drawer = {key, repeated}
  return (
    <Svg width={width} height={width * RONDA_RATIO} viewBox="0 0 100 152">
      <Defs>
        {[...gradientsIn(shapes)].map(name => (
          <Gradient key={name} id={key + name} name={name} />
        ))}
        {repeated.map((part, index) => (
          <G key={index} id={`${key}part${index}`}>
            {part.map((child, at) => draw(child, at, drawer))}
          </G>
        ))}
      </Defs>
      {shapes.map((shape, index) => draw(shape, index, drawer))}
    </Svg>
  )
}
