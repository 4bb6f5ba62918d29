/*
 * Lays out cards two in a row and draws the two kinds of them, topics and authors. Cards knows
 * nothing of what it holds but the slug, and the caller's render function fills each cell. Both
 * kinds translate their record first, then show name and count, speak the same two in their label
 * and push the matching screen with the slug.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LibraryAuthorAvatar} from '@/components/library/LibraryAuthorAvatar'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LibraryAuthor, LibraryTopic} from '@/lib/library/api/types'
import {coverInksForSlug, RADIUS, SPACE} from '@/lib/library/look'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {topicIcon} from './topic-icons'

/**
 * Items need a slug that no other item in the list has, as it becomes the React key.
 */
interface CardsProps<Item> {
  items: readonly Item[]
  render: (item: Item) => ReactNode
}

/** Side by side, two in a row. */
export function Cards<Item extends {slug: string}>({items, render}: CardsProps<Item>) {
  const {row} = useReading()
  return (
    <View style={[row, styles.cards]}>
      {items.map(item => (
        <View key={item.slug} style={styles.cell}>
          {render(item)}
        </View>
      ))}
    </View>
  )
}

function useTextCount() {
  // The result is false or a text such as "1 text" or "5 texts". False renders as nothing inside
  // Text, and the label's list gets it in the same way.
  const {t} = useLingui()
  // None stands for a count that nobody told, too.
  return (count: number) => count > 0 && t`${plural(count, {one: '# text', other: '# texts'})}`
}

/** A topic in its colours. */
export function TopicCard({topic}: {topic: LibraryTopic}) {
  const {t} = useLingui()
  const {listed, textStart, selfStart} = useReading()
  const {localizeTopic} = useLibraryLocale()
  const countOf = useTextCount()
  const navigation = useNavigationDeduped()
  const {slug, name, icon, document_count} = localizeTopic(topic)
  // Colours depend on the slug and not on the translated name, so a topic keeps them in each
  // language.
  const {ground, shine} = coverInksForSlug(slug)
  // This picks a component that was made when the module loaded, so it is the same one on each
  // render and React doesn't mount the icon anew. The capital letter is needed for JSX to take it
  // as a component.
  const Glyph = topicIcon(icon)
  return (
    <Pressable
      testID={`libraryTopic-${slug}`}
      accessibilityRole="button"
      accessibilityLabel={listed([name, countOf(document_count)])}
      accessibilityHint={t`Opens the topic`}
      onPress={() => navigation.push('LibraryTopic', {slug})}
      style={({pressed}) => [
        styles.card,
        styles.topic,
        {backgroundColor: ground},
        pressed && {opacity: 0.9},
      ]}
    >
      <View style={selfStart}>
        <Glyph size={34} color={shine} />
      </View>
      <View>
        <Text numberOfLines={2} style={[a.text_lg, a.font_bold, textStart, {color: '#FFFFFF'}]}>
          {name}
        </Text>
        <Text style={[a.text_sm, textStart, {color: 'rgba(255,255,255,0.8)'}]}>
          {countOf(document_count)}
        </Text>
      </View>
    </Pressable>
  )
}

/** An author with their face. */
export function AuthorCard({author}: {author: LibraryAuthor}) {
  const {listed} = useReading()
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {localizeAuthor} = useLibraryLocale()
  const countOf = useTextCount()
  const navigation = useNavigationDeduped()
  // The translated name is shown and spoken, while the avatar below gets the name from the
  // untranslated record.
  const {slug, name, avatar_url, document_count} = localizeAuthor(author)
  return (
    <Pressable
      testID={`libraryAuthor-${slug}`}
      accessibilityRole="button"
      accessibilityLabel={listed([name, countOf(document_count)])}
      accessibilityHint={t`Opens the author’s page`}
      onPress={() => navigation.push('LibraryAuthor', {slug})}
      style={({pressed}) => [styles.card, atoms.bg_contrast_25, pressed && {opacity: 0.9}]}
    >
      <LibraryAuthorAvatar uri={avatar_url} name={author.name} size="lg" />
      <View>
        <Text numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.text_center]}>
          {name}
        </Text>
        <Text style={[a.text_sm, a.text_center, atoms.text_contrast_medium]}>
          {countOf(document_count)}
        </Text>
      </View>
    </Pressable>
  )
}

/**
 * The row's side padding and the cell's add up to SPACE.lg: (lg - xs - 2) + (xs + 2). So the outer
 * cards stand that far from the edge, with twice the cell's padding between two cards. Change one
 * and the other must follow.
 */
const styles = StyleSheet.create({
  cards: {flexWrap: 'wrap', paddingHorizontal: SPACE.lg - SPACE.xs - 2},
  cell: {width: '50%', padding: SPACE.xs + 2},
  card: {
    // As high as the one beside it.
    flexGrow: 1,
    minHeight: 132,
    padding: SPACE.lg,
    gap: SPACE.md,
    borderRadius: RADIUS.lg,
    borderCurve: 'continuous',
    alignItems: 'center',
  },
  topic: {alignItems: 'stretch', justifyContent: 'space-between'},
})
