/*
 * Draws the pictures of the rules: small sticks for a throw, a row that joins them to a name and a
 * meaning, and the way of the pieces across four rows. The pictures are hidden from screen
 * readers; a throw row speaks through one label instead. The way is computed from the number of
 * columns, so line, arrow and holes share the same coordinates and stay aligned.
 */
import {StyleSheet, View} from 'react-native'
import Svg, {Circle, Path} from 'react-native-svg'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {S, SFONT, SRADIUS, scap} from '@/lib/voz/look/look'
import {throwName} from './throws'

/**
 * The corner radius of a stick is derived from `w`, so a change of width carries over to its ends.
 */
const STICK = {w: 5, h: 34, gap: 3}

/** Sticks as they fell, the bare ones first. */
export const MiniSticks = ({bare, count = 8}: {bare: number; count?: number}) => (
  <View aria-hidden style={styles.sticks}>
    {Array.from({length: count}, (_, i) => (
      <View key={i} style={[styles.stick, {backgroundColor: i < bare ? S.wood : S.paintBrown}]} />
    ))}
  </View>
)

interface ThrowRowProps {
  bare: number
  name: string
  meaning: string
}

/** What one throw is called, and what it does. */
export function ThrowRow({bare, name, meaning}: ThrowRowProps) {
  // `accessible` makes the row a single element for screen readers, which is why name and meaning
  // are joined into one label. `rtl` is passed as `plain`: in a line read from the right the name
  // needs no isolation.
  const {rtl, row, textStart} = useReading()
  return (
    <View accessible accessibilityLabel={throwName(name, meaning, rtl)} style={[styles.throw, row]}>
      <MiniSticks bare={bare} />
      <View style={styles.words}>
        <Text style={[styles.name, textStart]}>{name}</Text>
        <Text style={[styles.meaning, textStart]}>{meaning}</Text>
      </View>
    </View>
  )
}

const W = 300
const H = 96
const ROWS = [0, 1, 2, 3]
/**
 * Row 0 lies lowest because y grows downwards in SVG: it gets 82, and row 3 gets 82 - 68 = 14.
 */
const rowY = (row: number) => 82 - (row * 68) / 3
/** How far the way bulges out where it turns. */
const TURN = 12

/** The way of the pieces: from one's own row, at the bottom, to the far one. */
export function PathDiagram({cols}: {cols: number}) {
  // Spreads the columns from 16 to 284, which leaves a margin of 16 on both sides of the 300 wide
  // picture. It needs at least two columns, since the gap is 268 divided by `cols - 1`.
  const x = (col: number) => 16 + (col * 268) / (cols - 1)
  const left = x(0)
  const right = x(cols - 1)
  // A curve from the end of one row up to the next, pulled sideways halfway between them. At the
  // right edge the control point is 284 + 12 = 296, still within the picture.
  const turn = (row: number, at: number, by: number) =>
    `Q${at + by} ${(rowY(row) + rowY(row + 1)) / 2} ${at} ${rowY(row + 1)}`
  // Rows 0 and 2 run to the right, 1 and 3 to the left, so the turns alternate between right and
  // left, and the sign of the bulge with them.
  const way =
    `M${left} ${rowY(0)}H${right}${turn(0, right, TURN)}H${left}${turn(1, left, -TURN)}` +
    `H${right}${turn(2, right, TURN)}H${left}`
  // The last row is walked to the left, so the arrow's point sits on `left` and its two arms start
  // 8 further in, 5 above and below the line.
  const tipX = left + 8
  const tipY = rowY(3)
  const head = `M${tipX} ${tipY - 5}L${left} ${tipY}L${tipX} ${tipY + 5}`
  const line = {fill: 'none', stroke: S.gold, strokeWidth: 2, strokeLinecap: 'round'} as const
  return (
    <View aria-hidden style={styles.way}>
      <Svg width={W} height={H} viewBox={`0 0 ${W} ${H}`}>
        <Path d={way} {...line} />
        <Path d={head} {...line} strokeLinejoin="round" />
        {ROWS.flatMap(row =>
          Array.from({length: cols}, (_, col) => {
            // The ends of the two middle rows, four holes in all, are the ringed corners the text
            // speaks of, where nobody is taken. They are larger and the only ones with a stroke.
            const isCorner = (row === 1 || row === 2) && (col === 0 || col === cols - 1)
            return (
              <Circle
                key={`${row}-${col}`}
                cx={x(col)}
                cy={rowY(row)}
                r={isCorner ? 5 : 3.5}
                fill={isCorner ? S.goldDeep : S.sandLow}
                stroke={isCorner ? S.goldBright : undefined}
              />
            )
          }),
        )}
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({
  sticks: {
    flexDirection: 'row',
    gap: STICK.gap,
    padding: 6,
    alignSelf: 'flex-start',
    borderRadius: SRADIUS.chip,
    borderCurve: 'continuous',
    backgroundColor: S.sand,
  },
  stick: {width: STICK.w, height: STICK.h, borderRadius: scap(STICK.w)},
  throw: {gap: 12},
  words: {flex: 1, gap: 1},
  name: {color: S.text, fontSize: SFONT.base, lineHeight: 20, fontWeight: '800'},
  meaning: {color: S.text, fontSize: SFONT.body, lineHeight: 18, opacity: 0.8},
  way: {alignItems: 'center', backgroundColor: S.sandEdgeTop},
})
