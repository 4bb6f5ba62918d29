import type {TextStyle} from 'react-native'
import {type Reading, readingOf, useReading} from '@/components/kit/reading'
import {type Fonts, resolveTextStyle, useAlf} from '@/components/theme'
import type {DocumentEntity, LibraryQuote} from '@/lib/library/api/types'
import {buildEntityIndex, type EntityIndex} from '@/lib/library/blocks/entities'
import {quotedPhrases} from '@/lib/library/blocks/quoted'
import {SERIF} from '@/lib/library/look'
import {libraryColors} from '../colors'

/** How a text is set: its size in points, its line height in parts of that. */
interface TextLook {
  size: number
  lineHeight: number
  face: 'serif' | 'plain'
  ink?: string
  muted?: string
}

interface Options {
  entities?: readonly DocumentEntity[]
  quotes?: readonly LibraryQuote[]
  /** Gets the name's slug, and the paragraph or list item in which it stands. */
  onEntityPress?: (slug: string, text: string) => void
  /** Plays the text's own sound from that second. */
  onTimePress?: (seconds: number) => void
  /** Runs from the right, whatever the app's language. */
  rtl?: boolean
  look?: TextLook
}

/** What all blocks of a text are drawn with. */
export interface RenderContext extends Pick<Options, 'onEntityPress' | 'onTimePress'> {
  entities: EntityIndex | null
  phrases: string[]
  accent: string
  textColor: string
  mutedColor: string
  bodyStyle: TextStyle
  computedLineHeight: number
  marks: {bold: TextStyle; italic: TextStyle}
  /** Lies over every run of words, so that the chosen face wins. */
  fontOverride: TextStyle
  timestampActiveBg: string
  timestampText: string
  reading: Reading
}

const PLAIN: TextLook = {size: 15, lineHeight: 1.42, face: 'plain'}

/** Arabic letters have one face, whichever is chosen. */
function facesOf(face: TextLook['face'], fonts: Fonts, isArabic: boolean) {
  if (face === 'serif' && !isArabic) {
    return {
      marks: {bold: {fontWeight: '700'}, italic: {fontStyle: 'italic'}} as const,
      fontOverride: {fontFamily: SERIF},
    }
  }
  const set = (style: TextStyle) => resolveTextStyle(style, fonts, isArabic)
  return {
    marks: {bold: set({fontWeight: '700'}), italic: set({fontStyle: 'italic'})},
    fontOverride: {},
  }
}

export function useMarkdownRenderContext({
  entities,
  quotes,
  onEntityPress,
  onTimePress,
  rtl,
  look = PLAIN,
}: Options): RenderContext {
  const {theme, fonts} = useAlf()
  const app = useReading()
  const reading = rtl === undefined ? app : readingOf(rtl)
  const colors = libraryColors(theme)
  const textColor = look.ink ?? colors.text
  const faces = facesOf(look.face, fonts, reading.rtl)
  const bodyStyle = {
    ...resolveTextStyle({fontSize: look.size, lineHeight: look.lineHeight}, fonts, reading.rtl),
    ...reading.typed,
    ...faces.fontOverride,
    color: textColor,
  }
  return {
    onEntityPress,
    onTimePress,
    reading,
    textColor,
    bodyStyle,
    ...faces,
    entities: buildEntityIndex(entities),
    phrases: quotedPhrases(quotes),
    accent: colors.accent,
    mutedColor: look.muted ?? colors.muted,
    computedLineHeight: bodyStyle.lineHeight ?? look.size * look.lineHeight,
    timestampActiveBg: colors.timestampBg,
    timestampText: colors.timestampText,
  }
}
