/*
 * Builds a cover from the slug, title and kind of a document, without a stored picture. The slug
 * yields the variants, inks and seed, so equal slugs give equal art; the title decides the reading
 * side. CoverArt is painted first, then the words, then the badge where there is room. The art
 * needs a ratio and the words a size in points, so a cover sized by percentages measures itself
 * and renders again.
 */
import {useState} from 'react'
import {type DimensionValue, useWindowDimensions, View} from 'react-native'
import type {LibraryDocument} from '@/lib/library/api/types'
import {coverInksForSlug, coverSeed, getCoverVariants} from '@/lib/library/look'
import {hasArabicChars} from '@/locale/direction'
import {CoverArt} from './cover/CoverArt'
import {CoverBadge} from './cover/CoverBadge'
import {CoverWords} from './cover/CoverWords'
import {LAYOUTS} from './cover/layouts'

export type CoveredDocument = Pick<
  LibraryDocument,
  'slug' | 'title' | 'author_name' | 'content_type'
> &
  Partial<Pick<LibraryDocument, 'author_avatar_url' | 'audio_url_ar' | 'has_translation'>>

interface Props {
  doc: CoveredDocument
  width: DimensionValue
  height: DimensionValue
  borderRadius?: number
}

/** A smaller one has no room for its kind. */
const COMPACT = 140
/**
 * Looked up by tintLevel, which therefore has to be 0, 1 or 2.
 */
const VEILS = [0, 0.08, 0.16]

/** The cover of a document: nobody drew it, and it always looks the same. */
export function DocumentCover({doc, width, height, borderRadius = 16}: Props) {
  const window = useWindowDimensions()
  // Percentages can't be divided, so a cover with either side given as one listens to onLayout
  // instead. The first guess in a 390 wide window is 390 / 2 - 22 = 173 wide and 173 / 0.85, about
  // 204, high.
  const isSized = typeof width === 'number' && typeof height === 'number'
  // Until it is laid out it is taken for a cell of a grid.
  const [laidOut, setLaidOut] = useState({
    width: window.width / 2 - 22,
    height: (window.width / 2 - 22) / 0.85,
  })
  // The measured state keeps its old object when the box has no width or hasn't changed; this
  // spares a render and keeps a zero out of the ratio's divisor.
  const size = isSized ? {width, height} : laidOut
  const {template, tintLevel, gradientDir, mirrored} = getCoverVariants(doc.slug)
  const layout = LAYOUTS[template % LAYOUTS.length]
  const inks = coverInksForSlug(doc.slug)
  // Arabic turns the mirroring around: with a mirrored layout that isn't fixed, true !== true
  // gives false, and the art stands unmirrored.
  const isArabic = hasArabicChars(doc.title)
  // A width in percent never counts as compact, however narrow the cell turns out.
  const isCompact = typeof width === 'number' && width < COMPACT
  return (
    <View
      aria-hidden
      style={{
        width,
        height,
        borderRadius,
        backgroundColor: inks.ground,
        overflow: 'hidden',
        borderCurve: 'continuous',
      }}
      onLayout={
        isSized
          ? undefined
          : ({nativeEvent: {layout: box}}) =>
              setLaidOut(now =>
                box.width === 0 || (box.width === now.width && box.height === now.height)
                  ? now
                  : {width: box.width, height: box.height},
              )
      }
    >
      <CoverArt
        {...inks}
        art={layout.art}
        seed={coverSeed(doc.slug)}
        gradientDir={gradientDir}
        veil={VEILS[tintLevel]}
        // An Arabic book opens at the other side.
        isMirrored={isArabic !== (mirrored && !layout.isFixed)}
        ratio={size.height / size.width}
      />
      <CoverWords doc={doc} layout={layout} isCompact={isCompact} {...size} />
      {!isCompact && <CoverBadge type={doc.content_type} isArabic={isArabic} />}
    </View>
  )
}
