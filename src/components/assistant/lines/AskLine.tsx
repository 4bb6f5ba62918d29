/*
 * Draws the lines of a conversation with the assistant. A pressable row holds a star mark, the
 * words and, where one is given, a time; an answer is a column of text with whatever children come
 * with it. The live flag works twice in a row, choosing both the drawing of the mark and the ink
 * of the words. No state is kept here: what shows follows from the props, the theme and the
 * reading direction.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import Svg, {Path} from 'react-native-svg'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useReading} from '@/components/kit/reading'
import {AskMirvakStill} from '@/components/star/drawing'
import {MARK_PATH, STAR_BOX} from '@/components/star/star'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/**
 * Twice this, 44, is also the least height of a row, so that a line of few words still gives
 * enough room to press.
 */
const MARK = 22
/**
 * The disc behind the glass is 2 wider, 14 across, and stands 4 outside the mark's box at the
 * bottom and at the end. It has the theme's ground colour, which sets the glass off from the star.
 */
const BADGE = 12

interface Props {
  /**
   * Without it a blank of the mark's height takes the middle, and the time still stands at the
   * end.
   */
  text?: string
  /** How long ago it was. */
  when?: string
  /** It was a search. */
  searched?: boolean
  /** It is the one of now. */
  live?: boolean
  oneLine?: boolean
  /**
   * A screen reader says this in place of the words and the time inside the row, so it has to tell
   * what matters of both.
   */
  label: string
  hint: string
  onPress: () => void
}

/** What was said to or by the assistant, beside its mark. */
export function AskLine({
  text,
  when,
  searched = false,
  live = false,
  oneLine = false,
  label,
  hint,
  onPress,
}: Props) {
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      style={({pressed}) => [row, a.gap_md, {minHeight: MARK * 2}, pressed && {opacity: 0.6}]}
    >
      <AskMark isLive={live} isSearch={searched} />
      <View style={a.flex_1}>
        {text ? (
          <AskWords text={text} live={live} oneLine={oneLine} />
        ) : (
          <View style={{height: MARK}} />
        )}
      </View>
      {!!when && (
        <Animated.View entering={FadeIn.duration(160)} exiting={FadeOut.duration(120)}>
          <Text numberOfLines={1} style={[a.text_sm, a.tabular, atoms.text_contrast_low]}>
            {when}
          </Text>
        </Animated.View>
      )}
    </Pressable>
  )
}

/** The mark has its colours for what happens now; earlier lines have the outline alone. */
function AskMark({isLive, isSearch}: {isLive: boolean; isSearch: boolean}) {
  const {atoms} = useTheme()
  const {atEnd} = useReading()
  const {color} = atoms.text_contrast_low
  return (
    <View aria-hidden style={{width: MARK, height: MARK}}>
      {isLive ? (
        <AskMirvakStill size={MARK} />
      ) : (
        <Svg width={MARK} height={MARK} viewBox={STAR_BOX}>
          <Path d={MARK_PATH} fill={color} />
        </Svg>
      )}
      {isSearch && (
        <View
          style={[
            a.absolute,
            a.rounded_full,
            a.align_center,
            a.justify_center,
            atoms.bg,
            {width: BADGE + 2, height: BADGE + 2, bottom: -4},
            atEnd(-4),
          ]}
        >
          <Glass size="xs" style={{color}} />
        </View>
      )}
    </View>
  )
}

interface WordsProps {
  text: string
  live?: boolean
  oneLine?: boolean
}

export function AskWords({text, live = false, oneLine = false}: WordsProps) {
  const {atoms} = useTheme()
  return (
    <Text
      numberOfLines={oneLine ? 1 : undefined}
      style={[a.text_lg, a.leading_snug, live ? atoms.text : atoms.text_contrast_high]}
    >
      {text}
    </Text>
  )
}

/**
 * An answer, and what belongs to it. As long as there is neither, it says that one is coming. No
 * page of the app has one by now.
 */
export function AnswerLine({text, children}: {text?: string; children?: ReactNode}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // A child that is null or false counts as none, and the waiting line stays. An element counts as
  // soon as it is passed, even if it draws nothing.
  const isEmpty = !text && !children
  return (
    <View style={a.gap_sm}>
      {!!text && <Text style={[a.text_md, a.leading_normal, atoms.text]}>{text}</Text>}
      {isEmpty && (
        <Text style={[a.text_md, a.leading_normal, atoms.text_contrast_medium]}>
          {t`One moment…`}
        </Text>
      )}
      {children}
    </View>
  )
}
