/*
 * Shows a document as a pressable card in one of three layouts. The outer component localizes the
 * document once, owns the press and the spoken label, and hands the result to the layout chosen by
 * variant. The layouts only draw: they take their direction from useReading and their line of
 * facts from useDocumentFacts. The compact one adds reading progress, the full one a summary and a
 * media badge, and the hero sets its words on a gradient.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LibraryDocument} from '@/lib/library/api/types'
import {CARD, coverInksForSlug, ELEVATION, getMediaBadge, RADIUS, SPACE} from '@/lib/library/look'
import {DocumentCover} from './DocumentCover'
import {Hieroglyph} from './Hieroglyph'
import {LibraryGradientCover} from './LibraryGradientCover'
import {LibraryProgressRing} from './LibraryProgressRing'
import {useDocumentFacts} from './useDocumentFacts'
import {useLibraryLocale} from './useLibraryLocale'
import {useOpenDocument} from './useOpenDocument'

interface Props {
  document: LibraryDocument
  variant?: 'compact' | 'full' | 'hero'
}

/**
 * The keys have to match the variants in Props, which index this table without a fallback. The
 * components stand at module level, so their identity is stable and a render doesn't mount the
 * card anew.
 */
const CARDS = {compact: CompactCard, full: FullCard, hero: HeroCard}

/** A text as a card; a press opens it. */
export function LibraryDocumentCard({document, variant = 'full'}: Props) {
  const {listed} = useReading()
  const {t} = useLingui()
  const {localizeCard} = useLibraryLocale()
  const open = useOpenDocument()
  // The layouts get this localized copy and must not localize again.
  const doc = localizeCard(document)
  const Card = CARDS[variant]
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={listed([doc.title, doc.author_name])}
      accessibilityHint={t`Opens the text`}
      onPress={() => open(doc.slug)}
      style={({pressed}) => pressed && {opacity: 0.92}}
    >
      <Card doc={doc} />
    </Pressable>
  )
}

interface CardProps {
  doc: LibraryDocument
}

/**
 * SMALL is narrower than the 140 at which DocumentCover drops its badge, and so is LARGE; the full
 * card therefore shows the kind in a MediaBadge of its own.
 */
const SMALL = {width: 52, height: 68, borderRadius: 8}
const LARGE = {width: 84, height: 110, borderRadius: 10}

/** One line of a list. */
function CompactCard({doc}: CardProps) {
  const {row, textStart} = useReading()
  const {atoms} = useTheme()
  const factsOf = useDocumentFacts()
  const {progress} = doc
  // Being completed wins over the scroll position: a finished text last left at 0.3 still gives 1
  // and a check. No progress gives 0, and then the ring is left out, so the words get its room.
  const read = progress?.is_completed ? 1 : (progress?.scroll_pct ?? 0)
  return (
    <View style={[row, styles.row, atoms.bg]}>
      <DocumentCover doc={doc} {...SMALL} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text
          emoji
          numberOfLines={2}
          style={[a.text_md, a.font_semi_bold, a.leading_snug, textStart]}
        >
          {doc.title}
        </Text>
        <Text numberOfLines={2} style={[a.text_sm, textStart, atoms.text_contrast_medium]}>
          {factsOf(doc)}
        </Text>
      </View>
      {read > 0 && <LibraryProgressRing progress={read} />}
    </View>
  )
}

/** With what it is about. */
function FullCard({doc}: CardProps) {
  // Both row and textStart come from the reader's direction, so the cover and the words change
  // sides together.
  const {row, textStart} = useReading()
  const {atoms} = useTheme()
  const factsOf = useDocumentFacts()
  return (
    <View style={[row, styles.row, atoms.bg]}>
      <DocumentCover doc={doc} {...LARGE} />
      <View style={[a.flex_1, a.gap_xs]}>
        <Text emoji numberOfLines={2} style={[a.text_lg, a.font_bold, a.leading_snug, textStart]}>
          {doc.title}
        </Text>
        {!!doc.summary && (
          <Text numberOfLines={2} style={[a.text_sm, a.leading_snug, textStart]}>
            {doc.summary}
          </Text>
        )}
        <Text numberOfLines={2} style={[a.text_sm, textStart, atoms.text_contrast_medium]}>
          {factsOf(doc)}
        </Text>
        <MediaBadge doc={doc} />
      </View>
    </View>
  )
}

/**
 * The label is a message that is translated here, at render, so it follows a change of language.
 * selfStart keeps the badge as wide as its words instead of the whole column.
 */
function MediaBadge({doc}: CardProps) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {icon, label, color} = getMediaBadge(doc)
  return (
    <View style={[selfStart, styles.badge, {backgroundColor: color}]}>
      <Text
        emoji
        style={[a.text_xs, a.font_semi_bold, styles.onHero]}
      >{`${icon} ${t(label)}`}</Text>
    </View>
  )
}

/** The one that a page begins with. */
function HeroCard({doc}: CardProps) {
  // The sign is as high as the panel and pushed SPACE.lg beyond the end edge, where the cover's
  // hidden overflow cuts it. It comes before the words, so they are painted over it.
  const {textStart, atEnd} = useReading()
  const factsOf = useDocumentFacts()
  return (
    <LibraryGradientCover slug={doc.slug}>
      <View style={[styles.sign, atEnd(-SPACE.lg)]}>
        <Hieroglyph
          slug={doc.slug}
          size={CARD.heroHeight}
          stroke={0.4}
          color={coverInksForSlug(doc.slug).shine}
        />
      </View>
      <View style={[a.flex_1, a.justify_end, a.gap_xs, {padding: SPACE.lg}]}>
        <Text emoji numberOfLines={3} style={[a.text_3xl, a.font_bold, textStart, styles.onHero]}>
          {doc.title}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, textStart, styles.onHero]}>
          {factsOf(doc)}
        </Text>
      </View>
    </LibraryGradientCover>
  )
}

/**
 * The row's negative side margins equal its padding, so the padding widens the surface but leaves
 * the content where it would stand without either. Vertically only SPACE.xs is taken back.
 */
const styles = StyleSheet.create({
  row: {
    alignItems: 'center',
    gap: SPACE.md,
    padding: SPACE.md,
    borderRadius: RADIUS.md,
    // What is in it stands in line with the words around it.
    marginHorizontal: -SPACE.md,
    marginVertical: -SPACE.xs,
    ...ELEVATION.subtle,
  },
  sign: {position: 'absolute', top: 0, opacity: 0.7},
  badge: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: RADIUS.pill},
  onHero: {color: '#FFFFFF'},
})
