/*
 * Draws two pressable covers, one for a sideways row and one for a grid cell. Both pass the
 * document through localizeCard first and take what is shown and read aloud from the result, while
 * the press hands back the slug of the document they were given. The title is not printed beneath
 * the cover, so the accessibility label carries it. Neither card navigates by itself: the parent
 * decides what onPress does.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LibraryDocument} from '@/lib/library/api/types'
import {DocumentCover} from './DocumentCover'
import {useDocumentFacts} from './useDocumentFacts'
import {useLibraryLocale} from './useLibraryLocale'

interface Props {
  doc: LibraryDocument
  /**
   * Gets the slug alone, so one handler can serve a whole list without a closure for each
   * document.
   */
  onPress: (slug: string) => void
}

/** One of a row that is moved sideways. */
export function DocumentCarouselCard({doc, onPress}: Props) {
  const {t} = useLingui()
  const {localizeCard} = useLibraryLocale()
  const shown = localizeCard(doc)
  // Joins the author and the action into one spoken hint, in the manner of the reader's language
  // settings.
  const {listed} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={shown.title}
      accessibilityHint={listed([shown.author_name, t`Opens the text`])}
      onPress={() => onPress(doc.slug)}
      style={({pressed}) => pressed && styles.pressed}
    >
      <DocumentCover doc={shown} width={200} height={200} borderRadius={20} />
      <Text numberOfLines={1} style={[styles.line, text_contrast_medium, {paddingTop: 6}]}>
        {shown.author_name}
      </Text>
    </Pressable>
  )
}

/** One of a grid. Under it stands who wrote it, or another line. */
export function GridDocumentCard({doc, line, onPress}: Props & {line?: string}) {
  const {t} = useLingui()
  const {localizeCard} = useLibraryLocale()
  const factsOf = useDocumentFacts()
  const shown = localizeCard(doc)
  // Only null or undefined falls back to the facts; an empty string counts as a given line and
  // leaves the space under the cover blank.
  const under = line ?? factsOf(shown)
  const {listed} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Pressable
      testID={`libraryDocument-${doc.slug}`}
      accessibilityRole="button"
      accessibilityLabel={shown.title}
      accessibilityHint={listed([under, t`Opens the text`])}
      onPress={() => onPress(doc.slug)}
      style={({pressed}) => [a.flex_1, pressed && styles.pressed]}
    >
      <View style={styles.frame}>
        <DocumentCover doc={shown} width="100%" height="100%" borderRadius={0} />
      </View>
      <Text
        numberOfLines={1}
        style={[styles.line, text_contrast_medium, {paddingTop: 6, paddingBottom: 4}]}
      >
        {under}
      </Text>
    </Pressable>
  )
}

/**
 * The frame rounds and clips the grid cover, which is why that cover gets a radius of 0 and fills
 * it by percentages.
 */
const styles = StyleSheet.create({
  line: {fontSize: 11, lineHeight: 15, fontWeight: '500', letterSpacing: -0.1},
  frame: {aspectRatio: 0.85, borderRadius: 16, borderCurve: 'continuous', overflow: 'hidden'},
  pressed: {opacity: 0.95, transform: [{scale: 0.985}]},
})
