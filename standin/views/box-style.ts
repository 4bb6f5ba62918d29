/*
 * Turns style properties into calls on a Yoga box. SET maps each property name to a setter: the
 * plain ones are written out, and two loops add those for positions, margins, paddings and
 * borders. ORDER is taken from SET once it is full, and styleBox walks ORDER rather than the
 * props, so the result doesn't depend on the order within a style. The same table answers
 * isOfLayout, which lets the layout skip a new pass for properties that aren't in it.
 */
import {
  Align,
  type Node as Box,
  Display,
  Edge,
  FlexDirection,
  Gutter,
  Justify,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout/load'
import type {Any} from '../engine/realm'

const ALIGN = {
  auto: Align.Auto,
  'flex-start': Align.FlexStart,
  center: Align.Center,
  'flex-end': Align.FlexEnd,
  stretch: Align.Stretch,
  baseline: Align.Baseline,
  'space-between': Align.SpaceBetween,
  'space-around': Align.SpaceAround,
  'space-evenly': Align.SpaceEvenly,
}
const JUSTIFY = {
  'flex-start': Justify.FlexStart,
  center: Justify.Center,
  'flex-end': Justify.FlexEnd,
  'space-between': Justify.SpaceBetween,
  'space-around': Justify.SpaceAround,
  'space-evenly': Justify.SpaceEvenly,
}
const DIRECTION = {
  column: FlexDirection.Column,
  'column-reverse': FlexDirection.ColumnReverse,
  row: FlexDirection.Row,
  'row-reverse': FlexDirection.RowReverse,
}
const WRAP = {
  nowrap: Wrap.NoWrap,
  wrap: Wrap.Wrap,
  'wrap-reverse': Wrap.WrapReverse,
}
const POSITION = {
  static: PositionType.Static,
  relative: PositionType.Relative,
  absolute: PositionType.Absolute,
}
const OVERFLOW = {
  visible: Overflow.Visible,
  hidden: Overflow.Hidden,
  scroll: Overflow.Scroll,
}
const DISPLAY = {
  flex: Display.Flex,
  none: Display.None,
  contents: Display.Contents,
}

/** The sides by their names in a style: later ones are the more exact. */
const SIDES = {
  '': Edge.All,
  Horizontal: Edge.Horizontal,
  Vertical: Edge.Vertical,
  Inline: Edge.Horizontal,
  Block: Edge.Vertical,
  Left: Edge.Left,
  Right: Edge.Right,
  Top: Edge.Top,
  Bottom: Edge.Bottom,
  BlockStart: Edge.Top,
  BlockEnd: Edge.Bottom,
  Start: Edge.Start,
  End: Edge.End,
  InlineStart: Edge.Start,
  InlineEnd: Edge.End,
}
/**
 * Order matters here as in SIDES: top and insetBlockStart set the same edge, and the later one
 * wins when a style has both.
 */
const PLACES = {
  inset: Edge.All,
  insetInline: Edge.Horizontal,
  insetBlock: Edge.Vertical,
  left: Edge.Left,
  right: Edge.Right,
  top: Edge.Top,
  bottom: Edge.Bottom,
  start: Edge.Start,
  end: Edge.End,
  insetInlineStart: Edge.Start,
  insetInlineEnd: Edge.End,
  insetBlockStart: Edge.Top,
  insetBlockEnd: Edge.Bottom,
}
type Setter = (box: Box, value: Any) => void
const chosen =
  (set: (box: Box, value: number) => void, values: Record<string, number>): Setter =>
  (box, value) => {
    // An unknown word sets nothing, and the box keeps what it had.
    if (value in values) set(box, values[value])
  }

const SET: Record<string, Setter> = {
  alignContent: chosen((box, value) => box.setAlignContent(value), ALIGN),
  alignItems: chosen((box, value) => box.setAlignItems(value), ALIGN),
  alignSelf: chosen((box, value) => box.setAlignSelf(value), ALIGN),
  justifyContent: chosen((box, value) => box.setJustifyContent(value), JUSTIFY),
  flexDirection: chosen((box, value) => box.setFlexDirection(value), DIRECTION),
  flexWrap: chosen((box, value) => box.setFlexWrap(value), WRAP),
  position: chosen((box, value) => box.setPositionType(value), POSITION),
  overflow: chosen((box, value) => box.setOverflow(value), OVERFLOW),
  display: chosen((box, value) => box.setDisplay(value), DISPLAY),
  flex: (box, value) => box.setFlex(value),
  flexGrow: (box, value) => box.setFlexGrow(value),
  flexShrink: (box, value) => box.setFlexShrink(value),
  flexBasis: (box, value) => box.setFlexBasis(value),
  width: (box, value) => box.setWidth(value),
  height: (box, value) => box.setHeight(value),
  minWidth: (box, value) => box.setMinWidth(value),
  minHeight: (box, value) => box.setMinHeight(value),
  maxWidth: (box, value) => box.setMaxWidth(value),
  maxHeight: (box, value) => box.setMaxHeight(value),
  aspectRatio: (box, value) => {
    // '16/9' becomes 16 and 9, a ratio of about 1.78; a plain 1.5 has no second part and is
    // divided by 1.
    const [width, height = 1] = String(value).split('/').map(Number)
    // The comparison is false for NaN, so 'auto' is passed over, as are zero and negative ratios.
    if (width / height > 0) box.setAspectRatio(width / height)
  },
  gap: (box, value) => box.setGap(Gutter.All, value),
  rowGap: (box, value) => box.setGap(Gutter.Row, value),
  columnGap: (box, value) => box.setGap(Gutter.Column, value),
}
for (const [name, edge] of Object.entries(PLACES)) {
  SET[name] = (box, value) =>
    value === 'auto' ? box.setPositionAuto(edge) : box.setPosition(edge, value)
}
for (const [name, edge] of Object.entries(SIDES)) {
  // The empty name gives margin, while InlineStart gives marginInlineStart and, two lines on,
  // borderInlineStartWidth.
  SET[`margin${name}`] = (box, value) => box.setMargin(edge, value)
  SET[`padding${name}`] = (box, value) => box.setPadding(edge, value)
  SET[`border${name}Width`] = (box, value) => box.setBorder(edge, value)
}
/**
 * This must stay below both loops, or styleBox would pass over the names they add. String keys
 * like these keep the order in which they were added.
 */
const ORDER = Object.keys(SET)

/** Whether a property has a say in where views lie. */
export const isOfLayout = (name: string) => name in SET

/** Gives a box what a style says of its place. */
export function styleBox(box: Box, props: Record<string, Any>) {
  // With marginTop 4 and marginBlockStart 8, the top margin is set to 4 and then to 8, whichever
  // came first in the style.
  for (const name of ORDER) {
    const value = props[name]
    // A property left out isn't reset here, so the box needs its default style back before it is
    // styled anew.
    if (value !== undefined && value !== null) SET[name](box, value)
  }
}
