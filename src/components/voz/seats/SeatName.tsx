/*
 * Sets a player's name at the face, on a plate below it or on a tag beside it. Measuring copies of
 * the name, and of its longest word where it can break, report their widths; these are kept in
 * state and scaled to what nameSet expects. nameSet then chooses the lines and the size, and the
 * name is drawn again with them. Until the first width arrives, the name stands on one line at
 * full size.
 */
import {type ReactNode, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {S, SFONT, scap} from '@/lib/voz/look/look'
import {isSmall, plateEdges} from '@/lib/voz/stage/lookups'
import {
  DEFAULT_NAME_MAX,
  FRAME,
  NAME_MIN_SCALE,
  PLATE_H,
  PLATE_HEAD,
  PLATE_TAIL,
} from '@/lib/voz/stage/measures'
import type {Point, SeatLook, SigStage} from '@/lib/voz/stage/types'
import {Measure} from '../Measure'
import {nameSet, underSlot} from './fit'

/** Two lines of a name are a little higher than their place; they reach into the face's rim. */
const TALL_H = 28
/** A name beside a face runs from so far above its middle to so far below. */
const BESIDE_HALF = 9
const MOST_SCALE = 1.3
/** Names are measured at a whole size, because texts are drawn in whole sizes. */
const MEASURED = 10

interface SeatNameProps {
  name: string
  stage: SigStage
  seat: number
  look: Partial<SeatLook> & Pick<SeatLook, 'size' | 'name'>
  isActive: boolean
  /** Hears how wide the name is. */
  onFit?: (width: number) => void
}

/** The name at a face: below it, or on a tag that comes out from behind it. */
export function SeatName({name, stage, seat, look, isActive, onFit}: SeatNameProps) {
  const [widths, setWidths] = useState<{of: string; name?: number; word?: number}>({of: name})
  // Widths belong to the name they were measured for. When the name changes, the old ones are
  // passed over at once instead of setting the new name wrongly for a moment.
  const known = widths.of === name ? widths : {of: name}
  const full = isSmall(look.size) ? SFONT.small : SFONT.body
  const measured = (part: 'name' | 'word') => (drawn: number) => {
    // Brings the width from the measuring size to the name's smallest ordinary size, the one in
    // which nameSet reckons. If full were 15 and NAME_MIN_SCALE 0.8, a drawn width of 100 would
    // become 120.
    const width = (drawn * full * NAME_MIN_SCALE) / MEASURED
    // Name and word report separately and in either order, so each builds on the latest state and
    // keeps the other's width, unless that belongs to another name.
    setWidths(now => ({...(now.of === name ? now : {of: name}), [part]: width}))
    if (part === 'name') onFit?.(width)
  }

  const small = isSmall(look.size)
  const isBelow = look.name === 'below'
  const room = look.nameMax ?? DEFAULT_NAME_MAX
  const widest = widestWord(name)
  const breaks = widest !== name
  const set = nameSet({
    fit: known.name ?? null,
    word: known.word,
    room,
    small,
    breaks,
    far: stage.seatSide[seat] === 'far',
  })
  // Rounded down, because rounding up could make the name wider than its room.
  const fontSize = Math.floor(full * set.scale)
  const isTall = set.lines === 2
  // Two lines share the height of the place: 14 each below the face, 9 each beside it. A single
  // line is 18 high in both places.
  const line = isTall ? (isBelow ? TALL_H / 2 : BESIDE_HALF) : isBelow ? 18 : 2 * BESIDE_HALF
  // The least scale counts from the font size already chosen, so it is divided by the chosen
  // scale. Two lines neither shrink nor follow the reader's larger font, as their height is fixed.
  const words = (
    <Text
      aria-hidden
      importantForAccessibility="no"
      numberOfLines={set.lines}
      adjustsFontSizeToFit={!isTall}
      minimumFontScale={Math.min(1, set.min / set.scale)}
      maxFontSizeMultiplier={isTall ? 1 : MOST_SCALE}
      style={[styles.name, isActive && styles.active, {fontSize, lineHeight: line, maxWidth: room}]}
    >
      {name}
    </Text>
  )
  // Everything but the size must match the drawn name, or the widths would not carry over.
  const measure = {
    mostScale: MOST_SCALE,
    style: {...styles.name, fontSize: MEASURED},
  }
  return (
    <>
      <Measure words={name} {...measure} onWidth={measured('name')} />
      {breaks && <Measure words={widest} {...measure} onWidth={measured('word')} />}
      {look.name === 'below' ? (
        <UnderSlot
          at={stage.seats[seat]}
          box={look.size + FRAME}
          room={room}
          edges={plateEdges(stage)}
          tall={isTall}
        >
          <View testID="sigSeatName" style={[styles.plate, isTall && styles.tall]}>
            {words}
          </View>
        </UnderSlot>
      ) : (
        <Beside size={look.size} room={room} side={look.name}>
          {words}
        </Beside>
      )}
    </>
  )
}

/**
 * Widest by its number of letters, not as drawn; of two equally long words the first is taken.
 */
const widestWord = (name: string) =>
  name
    .trim()
    .split(/\s+/)
    .reduce((long, word) => (word.length > long.length ? word : long), '')

interface UnderSlotProps {
  at: Point
  /** The side of the face's box, in which this is drawn. */
  box: number
  room: number
  edges: {left: number; right: number; foot: number}
  tall: boolean
  children: ReactNode
}

export function UnderSlot({at, box, room, edges, tall, children}: UnderSlotProps) {
  const {left, width, from, centre} = underSlot(at.x, box, room, edges)
  // Reckoned on the stage, then brought into the box by taking off the box's top. At height 100
  // with box 48 and a far foot this gives 125 - 76 = 49, just under the face. With the foot at 140
  // a tall plate of 28 is held at 112, so top is 36 and the plate overlaps the face.
  const top =
    Math.min(at.y + box / 2 + 1, edges.foot - (tall ? TALL_H : PLATE_H)) - (at.y - box / 2)
  return (
    <View
      testID="sigSeatUnderSlot"
      style={[styles.slot, {left, width, top}, from === 'right' && styles.toRight]}
    >
      <View testID="sigSeatUnderCentre" style={[styles.centre, {minWidth: centre}]}>
        {children}
      </View>
    </View>
  )
}

interface BesideProps {
  size: number
  room: number
  side: 'left' | 'right'
  children: ReactNode
}

/** The tag begins behind the middle of the face. */
function Beside({size, room, side, children}: BesideProps) {
  const middle = (size + FRAME) / 2
  // The padding leads the words out from behind the face: in a box of 48 the tag starts at 24 and
  // its words at 50, 2 beyond the box.
  const behind = middle + 2
  const isRight = side === 'right'
  const place = isRight ? {left: middle} : {right: middle}
  const inner = isRight
    ? {paddingLeft: behind, paddingRight: PLATE_TAIL}
    : {paddingRight: behind, paddingLeft: PLATE_TAIL}
  // The outer box always keeps the full room; the tag inside is only as wide as its name and lies
  // against the face's side.
  const width = behind + room + PLATE_TAIL
  return (
    <View
      style={[styles.beside, place, {top: middle - BESIDE_HALF, width}, !isRight && styles.toRight]}
    >
      <View testID="sigSeatName" style={[styles.tag, inner]}>
        {children}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  name: {color: S.text, fontWeight: '700', textAlign: 'center'},
  active: {color: S.goldBright},
  slot: {position: 'absolute', alignItems: 'flex-start'},
  toRight: {alignItems: 'flex-end'},
  centre: {alignItems: 'center'},
  plate: {
    paddingLeft: PLATE_HEAD,
    paddingRight: PLATE_TAIL,
    paddingVertical: 1,
    borderRadius: scap(20),
    backgroundColor: S.glassDeep,
  },
  tall: {paddingVertical: 0, borderRadius: 10},
  beside: {position: 'absolute', alignItems: 'flex-start'},
  tag: {
    height: 2 * BESIDE_HALF,
    justifyContent: 'center',
    borderRadius: scap(2 * BESIDE_HALF),
    backgroundColor: S.glassDeep,
  },
})
