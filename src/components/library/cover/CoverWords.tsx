/*
 * Sets the words over a cover's art. The layout says which part of the height belongs to the
 * title, settingOf turns that into points for this size, and the title's own letters decide the
 * reading direction. The author then goes above or below the title inside the same box, or into a
 * box of its own at the foot. Very narrow covers get a sign or nothing instead of words.
 */
import {StyleSheet, Text, View} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {coverInksForSlug, formatTitle, getCoverVariants} from '@/lib/library/look'
import {hasArabicChars} from '@/locale/direction'
import {grownUpTo} from '@/platform/text-box'
import type {CoveredDocument} from '../DocumentCover'
import {Hieroglyph} from '../Hieroglyph'
import {LibraryAuthorAvatar} from '../LibraryAuthorAvatar'
import {useCoverFace} from './face'
import type {CoverLayout} from './layouts'
import {FACE, isPlain, isTooSmall, type Setting, settingOf} from './setting'

/** More than a cover has room for. Files have names of any length, and laying them out would hold the shelf. */
const MOST_LETTERS = 200

interface Props {
  doc: CoveredDocument
  layout: CoverLayout
  width: number
  height: number
  isCompact: boolean
}

/** The title and the author on a cover. They are a part of the picture: letters don't grow with the phone's. */
export function CoverWords({doc, layout, ...size}: Props) {
  const {from, to, hugs = 'top', author, isCentred, isPaper, hasSpine} = layout
  // What is left of the props is passed whole to settingOf, which needs the same three.
  const {width, height, isCompact} = size
  const {fontFamily, caseStyle} = getCoverVariants(doc.slug)
  const faceFor = useCoverFace()
  // On paper the words take the cover's ground colour, as white would vanish there.
  const color = isPaper ? coverInksForSlug(doc.slug).ground : '#FFFFFF'
  // Shares of the height become distances from both edges: from 0.2 to 0.82 on a cover 200 high
  // gives top 40 and bottom 36.
  const place = {top: height * from, bottom: height * (1 - to)}
  if (isTooSmall(width)) {
    // Where the title's area starts at the very top, or the art has a spine, the picture stays
    // alone. A clothbound cover already has a sign in its art.
    if (from === 0 || hasSpine) return null
    return (
      <View style={[styles.words, a.align_center, a.justify_center, place]}>
        <Hieroglyph slug={doc.slug} size={height * 0.3} color={color} />
      </View>
    )
  }
  // A missing title becomes an empty one, and the cut comes before the formatting so that this too
  // works on 200 letters at most. Under 80 points wide the case style is dropped.
  const title = formatTitle(
    (doc.title ?? '').slice(0, MOST_LETTERS),
    isPlain(width) ? 0 : caseStyle,
  )
  const isArabic = hasArabicChars(title)
  const {textStart, alignStart, paddingStart, paddingEnd} = readingOf(isArabic)
  // Arabic letters join, and spacing would pull them apart. The same number goes to settingOf and
  // to the drawn text, or the title would be measured at another width than it takes.
  const tracking = isArabic || isPlain(width) ? 0 : caseStyle === 1 ? 0.8 : -0.5
  const set = settingOf(title, layout, size, tracking)
  const sides = [paddingStart(set.start), paddingEnd(set.end)]
  // Under 80 points wide settingOf gives no author, and then all three places for it below stay
  // empty.
  const by = set.author && (
    <Author doc={doc} color={color} isCompact={isCompact} isArabic={isArabic} {...set.author} />
  )
  // The third style of a title: slanted, or light where the face has no slant.
  const voice = caseStyle !== 2 ? BOLD : fontFamily ? SLANTED : LIGHT
  // An author at the foot needs its own box, as the title's may end far higher: in the sky layout
  // it ends at 0.51 of the height.
  return (
    <>
      <View
        style={[
          styles.words,
          place,
          sides,
          isCentred ? a.align_center : alignStart,
          {paddingTop: set.top, paddingBottom: set.bottom, gap: set.gap},
          {justifyContent: JUSTIFY[hugs]},
        ]}
      >
        {author === 'over' && by}
        <Text
          allowFontScaling={false}
          numberOfLines={set.title.lines}
          style={[
            faceFor(title, {fontFamily, ...voice}),
            isCentred ? a.text_center : textStart,
            {fontSize: set.title.size, lineHeight: set.title.lineHeight, letterSpacing: tracking},
            {maxWidth: set.title.width, color},
            grownUpTo(1),
          ]}
        >
          {title}
        </Text>
        {author === 'under' && by}
      </View>
      {author === 'foot' && (
        <View style={[styles.words, {bottom: set.foot}, sides, alignStart]}>{by}</View>
      )}
    </>
  )
}

const JUSTIFY = {top: 'flex-start', middle: 'center', bottom: 'flex-end'} as const
const BOLD = {fontWeight: '700'} as const
const SLANTED = {fontWeight: '700', fontStyle: 'italic'} as const
const LIGHT = {fontWeight: '500'} as const

interface AuthorProps extends NonNullable<Setting['author']> {
  doc: CoveredDocument
  color: string
  isCompact: boolean
  isArabic: boolean
}

/**
 * The row follows the title's direction, while the name's face follows the name's own letters. The
 * height from settingOf is at least FACE unless the cover is compact, and a compact one shows no
 * avatar that would need it.
 */
function Author({doc, color, size, height, isCompact, isArabic}: AuthorProps) {
  const {row} = readingOf(isArabic)
  const faceFor = useCoverFace()
  const {author_avatar_url: face} = doc
  const name = doc.author_name?.slice(0, MOST_LETTERS)
  // The Arabic sign is for titles in other letters only, where a translation or an Arabic
  // recording exists.
  const isInArabicToo = !isArabic && (doc.has_translation || !!doc.audio_url_ar)
  return (
    <View style={[row, styles.author, {height}]}>
      {!isCompact && !!face && (
        <LibraryAuthorAvatar uri={face} name={name} size="sm" style={styles.face} />
      )}
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[
          faceFor(name, {fontWeight: '600'}),
          a.flex_shrink,
          {fontSize: size, lineHeight: Math.round(size * 1.5), color},
          grownUpTo(1),
        ]}
      >
        {name}
      </Text>
      {!isCompact && isInArabicToo && (
        <Text
          allowFontScaling={false}
          style={[
            faceFor('ع', {fontWeight: '700'}),
            styles.arabic,
            {color, borderColor: color},
            grownUpTo(1),
          ]}
        >
          ع
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  words: {position: 'absolute', left: 0, right: 0},
  author: {alignItems: 'center', gap: 5, maxWidth: '100%'},
  face: {width: FACE, height: FACE, borderRadius: FACE / 2},
  arabic: {
    fontSize: 11,
    lineHeight: 14,
    width: 16,
    height: 16,
    textAlign: 'center',
    borderWidth: 0.8,
    borderRadius: 8,
    opacity: 0.85,
  },
})
