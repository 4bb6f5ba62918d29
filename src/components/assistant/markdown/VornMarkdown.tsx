/*
 * Turns the markdown of an answer into native views. The text is parsed into blocks, each block
 * goes to a memoised piece, and the piece hands it on by type: to the code block, to the list, or
 * to running text, with headings as what is left. Inside these the words go through renderInline
 * for bold, links and the like, but code blocks don't. The direction is settled once, at the top,
 * for the whole answer.
 */
import {memo} from 'react'
import {View} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {KitDirection} from '@/components/kit/direction'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type Block, listItems, parseBlocks} from '@/lib/assistant/markdown/blocks'
import {hasArabicChars} from '@/locale/direction'
import {themeColors} from '../tokens'
import {CodeBlock} from './CodeBlock'
import {renderInline} from './inline'

const HEADINGS = {1: a.text_2xl, 2: a.text_xl, 3: a.text_lg}
/** An answer in passing is large, a conversation is not. */
const SIZES = {md: [a.text_md, a.leading_normal], xl: [a.text_xl, a.leading_snug]}
type Size = keyof typeof SIZES
/**
 * Indent for one level of a list: an item of depth 2 starts 40 in.
 */
const STEP = 20
/** As wide as a figure at most. */
const LETTER = 9

/** The text of an answer. It runs as its own words do, whatever the app's language is. */
export function VornMarkdown({text, size = 'md'}: {text: string; size?: Size}) {
  // The first letter of any script decides, and figures, stars and hashes before it are passed
  // over: "1. **Hello" is judged by its H. An answer that opens with a foreign name therefore runs
  // as that name does.
  const [first = ''] = text.match(/\p{L}/u) ?? []
  return (
    <KitDirection rtl={hasArabicChars(first)}>
      <View style={a.gap_sm}>
        {parseBlocks(text).map((block, at) => (
          <Piece
            key={at}
            size={size}
            type={block.type}
            content={block.content}
            level={block.type === 'heading' ? block.level : undefined}
            lang={block.type === 'code' ? block.lang : undefined}
          />
        ))}
      </View>
    </KitDirection>
  )
}

/**
 * The block is passed as single strings and numbers, not as an object. Parsing makes new objects
 * each time the text grows, and memo, which compares props by identity, would then draw every
 * piece anew.
 */
interface PieceProps {
  size: Size
  type: Block['type']
  content: string
  level?: 1 | 2 | 3
  lang?: string
}

/** While an answer streams in, only its last piece is drawn anew. */
const Piece = memo(function Piece({size, type, content, level = 3, lang}: PieceProps) {
  if (type === 'code') return <CodeBlock content={content} lang={lang} />
  if (type === 'list') return <List content={content} size={size} />
  if (type === 'text') return <Words text={content} size={size} />
  return (
    <Text accessibilityRole="header" selectable style={[HEADINGS[level], a.font_bold]}>
      <Inked text={content} />
    </Text>
  )
})

/**
 * A component of its own because it needs hooks for the colours. The ink goes in twice, as inline
 * code has the same colour as the words and differs by its ground and face.
 */
function Inked({text}: {text: string}) {
  const {text: ink} = themeColors(useTheme())
  return renderInline(text, ink, ink, useQuietGround().backgroundColor)
}

const Words = ({text, size}: {text: string; size: Size}) => (
  <Text selectable style={SIZES[size]}>
    <Inked text={text} />
  </Text>
)

function List({content, size}: {content: string; size: Size}) {
  const {row, marginStart, textEnd, either} = useReading()
  const {subtle} = themeColors(useTheme())
  const items = listItems(content)
  // Numbers of two digits and of one stand under each other.
  const minWidth = LETTER * Math.max(...items.map(({marker}) => marker.length))
  return (
    <View style={a.gap_xs}>
      {items.map(({marker, text, depth}, at) => (
        <View key={at} style={[row, a.gap_sm, marginStart(depth * STEP)]}>
          <Text style={[SIZES[size], a.tabular, textEnd, {color: subtle, minWidth}]}>
            {either('', '\u200F') + marker}
          </Text>
          <View style={a.flex_1}>
            <Words text={text} size={size} />
          </View>
        </View>
      ))}
    </View>
  )
}
