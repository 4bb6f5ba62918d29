/*
 * Draws a sideways row of authors from which one can be chosen as a filter. The choice lives with
 * the parent: selected comes in, a press goes out through onSelect, and the chips change when the
 * parent passes the new value back. Each chip shows the translated name, with a small picture
 * where there is a usable address for it.
 */
import {Image} from 'expo-image'
import {Pressable, StyleSheet} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import type {LibraryAuthor} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'
import {loadableUrl} from '@/lib/links/urls'

interface Props {
  authors: readonly LibraryAuthor[]
  /** Nobody in particular: everybody. */
  selected?: string
  /**
   * Gets undefined when the chosen author is pressed again, and else the slug of the one pressed.
   */
  onSelect: (slug: string | undefined) => void
}

/** Whose texts are shown. Pressing the chosen one again shows everybody's. */
export function AuthorChips({authors, selected, onSelect}: Props) {
  return (
    <DraggableScrollView
      contentContainerStyle={{gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingBottom: SPACE.lg}}
    >
      {authors.map(author => (
        <Chip
          key={author.slug}
          author={author}
          isSelected={author.slug === selected}
          onPress={() => onSelect(author.slug === selected ? undefined : author.slug)}
        />
      ))}
    </DraggableScrollView>
  )
}

interface ChipProps {
  author: LibraryAuthor
  isSelected: boolean
  onPress: () => void
}

function Chip({author, isSelected, onPress}: ChipProps) {
  const {row} = useReading()
  // This name is the theme's, not the author's, which is read from shown.
  const {name, atoms} = useTheme()
  const {localizeAuthor} = useLibraryLocale()
  const shown = localizeAuthor(author)
  // Without a usable address the chip has just the name, and no gap is left for the picture.
  const face = loadableUrl(author.avatar_url)
  // The ground of a chip that isn't chosen: a fixed grey in the light theme, the theme's own in
  // others. A chosen chip swaps the theme's colours, with the text colour as ground and the
  // background colour for the words.
  const idle = name === 'light' ? '#F5F5F6' : atoms.bg_contrast_50.backgroundColor
  return (
    <Pressable
      testID={`libraryBy-${author.slug}`}
      accessibilityRole="button"
      accessibilityLabel={shown.name}
      aria-selected={isSelected}
      hitSlop={{top: 5, bottom: 5}}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.chip,
        {backgroundColor: isSelected ? atoms.text.color : idle},
        pressed && {opacity: 0.7},
      ]}
    >
      {face && <Image source={face} style={styles.face} />}
      <Text
        numberOfLines={1}
        style={[styles.name, {color: isSelected ? atoms.bg.backgroundColor : atoms.text.color}]}
      >
        {shown.name}
      </Text>
    </Pressable>
  )
}

/**
 * The face, 16 high, is lower than the line of 18, so chips with and without a picture are equally
 * high: 7 + 18 + 7 = 32.
 */
const styles = StyleSheet.create({
  chip: {
    alignItems: 'center',
    gap: 6,
    borderRadius: 10,
    borderCurve: 'continuous',
    paddingHorizontal: 14,
    paddingVertical: 7,
  },
  face: {width: 16, height: 16, borderRadius: 8},
  name: {fontSize: 13, lineHeight: 18, fontWeight: '600'},
})
