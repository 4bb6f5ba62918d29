/*
 * Shows a quotation as a card with an accent bar, and names its source when it stands alone. The
 * quoted words decide the direction of the card and the typeface, whatever language the interface
 * has. A press is left to the caller.
 */
import {useLingui} from '@lingui/react/macro'
import {Text as PlatformText, Pressable, View} from 'react-native'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LibraryQuote} from '@/lib/library/api/types'
import {RADIUS, SERIF, SPACE} from '@/lib/library/look'
import {libraryColors} from './colors'

interface Props {
  quote: LibraryQuote
  /** It stands outside of its text, and names it. */
  isAlone?: boolean
  /**
   * Replaces the default hint, for a caller whose press does something other than showing the
   * place in the text.
   */
  hint?: string
  /**
   * Without it the card is disabled, though it looks the same.
   */
  onPress?: () => void
}

/** Words that somebody took out of a text. */
export function LibraryQuoteCard({quote, isAlone = false, hint, onPress}: Props) {
  const {t} = useLingui()
  const theme = useTheme()
  const {accent, surface, muted, text} = libraryColors(theme)
  // Taken from the interface's reading, while typed and row below come from the quote's own
  // direction.
  const {inLine} = useReading()
  const words = quote.text_en
  const isArabic = startsRightToLeft(words)
  // Arabic words get a line height of 32 at size 18, others 27.
  const {typed, row} = readingOf(isArabic)
  // Arabic letters have one face.
  const Words = isArabic ? Text : PlatformText
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={words}
      accessibilityHint={hint ?? t`Shows it in the text`}
      disabled={!onPress}
      onPress={onPress}
      style={({pressed}) => [
        row,
        {gap: SPACE.md, padding: SPACE.lg, borderRadius: RADIUS.lg, backgroundColor: surface},
        pressed && {opacity: 0.92},
      ]}
    >
      <View style={{width: 3, borderRadius: 2, backgroundColor: accent}} />
      <View style={[a.flex_1, a.gap_sm]}>
        <Words
          style={[
            typed,
            {fontSize: 18, lineHeight: isArabic ? 32 : 27, color: text},
            !isArabic && {fontFamily: SERIF},
          ]}
        >
          {words}
        </Words>
        {isAlone && (
          <Text numberOfLines={1} style={[a.text_sm, typed, {color: muted}]}>
            {inLine(quote.author_name, quote.document_title)}
          </Text>
        )}
      </View>
    </Pressable>
  )
}
