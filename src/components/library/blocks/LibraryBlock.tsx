/*
 * Turns one parsed block into native text. Headings, times and speakers have components of their
 * own and return early; lists, quotations and plain text pass through Marked, which adds a line
 * when one of the reader's quoted phrases is in them. Colours, type styles, direction and press
 * handlers come from the shared ctx, and inline marks are left to renderInline.
 */
import {memo, type ReactNode} from 'react'
import {Text, type TextStyle, View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {listItems} from '@/lib/library/blocks/list-items'
import type {DocumentBlock} from '@/lib/library/blocks/parse'
import {isBlockHighlighted} from '@/lib/library/blocks/quoted'
import {SPACE} from '@/lib/library/look'
import type {RenderContext} from './render-context'
import {renderInline} from './render-inline'
import {TimeChip} from './TimeChip'

interface Props {
  block: DocumentBlock
  /** Its place in the text. */
  index: number
  /**
   * One object for all blocks of a text. The memo compares it by identity, so a new one renders
   * every block again.
   */
  ctx: RenderContext
}

/** A piece of a library text. The text as it stands is all that is drawn: no pictures, no addresses. */
export const LibraryBlock = memo(function LibraryBlock({block, index, ctx}: Props) {
  const {type, content} = block
  // These three kinds return before Marked, so a heading, a time or a speaker never gets the quote
  // line.
  if (type === 'heading') return <Heading content={content} level={block.level} ctx={ctx} />
  if (type === 'timestamp') return <TimeChip time={content} isFirst={index === 0} ctx={ctx} />
  if (type === 'speaker') return <Speaker name={content} ctx={ctx} />
  return (
    <Marked text={content} ctx={ctx}>
      {type === 'list' ? (
        <List content={content} ctx={ctx} />
      ) : type === 'blockquote' ? (
        <Quotation text={content} ctx={ctx} />
      ) : (
        <Words text={content} ctx={ctx} />
      )}
    </Marked>
  )
})

interface WordsProps {
  text: string
  ctx: RenderContext
  /**
   * Overrides the text colour, and is handed to renderInline as well as to the style so that both
   * work from one value.
   */
  color?: string
  style?: TextStyle
}

function Words({text, ctx, color: given, style}: WordsProps) {
  const color = given ?? ctx.textColor
  return (
    <Text selectable style={[ctx.bodyStyle, {color}, style]}>
      {renderInline(text, color, ctx)}
    </Text>
  )
}

/** What is quoted has a line beside it. It takes no room: quotes come when the text stands already. */
function Marked({text, ctx, children}: {text: string; ctx: RenderContext; children: ReactNode}) {
  // Without a match no wrapper is added. When a quote appears later, the View comes in between and
  // the words are mounted anew.
  if (!isBlockHighlighted(text, ctx.phrases)) return children
  // Placed absolutely and SPACE.md outside the start edge, so it lies in the margin; the page has
  // to leave that much room there.
  const line = {top: 4, bottom: 4, width: 3, borderRadius: 1.5, backgroundColor: ctx.accent}
  return (
    <View>
      {children}
      <View style={[a.absolute, line, ctx.reading.atStart(-SPACE.md)]} />
    </View>
  )
}

const Quotation = ({text, ctx}: {text: string; ctx: RenderContext}) => (
  <View
    style={[
      {borderColor: ctx.mutedColor},
      ctx.reading.borderStart(1),
      ctx.reading.paddingStart(SPACE.lg),
    ]}
  >
    <Words text={text} ctx={ctx} color={ctx.mutedColor} style={ctx.marks.italic} />
  </View>
)

/** Parts of the body's size. */
const HEADINGS: {[level: number]: number} = {2: 1.4, 3: 1.2, 4: 1.05}

/**
 * A block without a level counts as 2. Other levels must be 3 or 4, the ones HEADINGS has a factor
 * for.
 */
function Heading({content, level = 2, ctx}: {content: string; level?: number; ctx: RenderContext}) {
  const {bodyStyle, marks, fontOverride, textColor} = ctx
  // With a body of 18, level 3 gives 18 * 1.2 = 21.6, rounded to 22, and a line height of 28.6,
  // rounded to 29. The sizes follow the body, so a reader's larger type enlarges headings too.
  const fontSize = Math.round((bodyStyle.fontSize ?? 0) * HEADINGS[level])
  const set = {fontSize, lineHeight: Math.round(fontSize * 1.3)}
  return (
    <Text
      accessibilityRole="header"
      selectable
      style={[bodyStyle, marks.bold, fontOverride, set, level < 4 && {marginTop: SPACE.md}]}
    >
      {renderInline(content, textColor, ctx)}
    </Text>
  )
}

/**
 * The name is drawn as it stands, without renderInline, so marks and entities in it stay plain
 * words.
 */
const Speaker = ({name, ctx}: {name: string; ctx: RenderContext}) => (
  <Text style={[ctx.bodyStyle, ctx.marks.bold, ctx.fontOverride, {color: ctx.accent}]}>{name}</Text>
)

const DOT = 5

/**
 * An item with a number shows it in a column 20 wide, which keeps one and two digit items aligned;
 * others get the dot.
 */
function List({content, ctx}: {content: string; ctx: RenderContext}) {
  const {reading, bodyStyle, mutedColor, accent, computedLineHeight} = ctx
  // On the middle of the first line.
  const marginTop = Math.round(computedLineHeight / 2) - 2
  // With a line height of 28 the margin is 12, so the dot reaches from 12 to 17 and its middle is
  // within a point of the line's.
  const dot = {width: DOT, height: DOT, borderRadius: DOT / 2, backgroundColor: accent, marginTop}
  return (
    <View style={{gap: SPACE.sm}}>
      {listItems(content).map(({number, text}, at) => (
        <View key={at} style={[reading.row, {gap: SPACE.sm}]}>
          {number ? (
            <Text style={[bodyStyle, {color: mutedColor, width: 20}]}>{number}.</Text>
          ) : (
            <View style={dot} />
          )}
          <View style={a.flex_1}>
            <Words text={text} ctx={ctx} />
          </View>
        </View>
      ))}
    </View>
  )
}
