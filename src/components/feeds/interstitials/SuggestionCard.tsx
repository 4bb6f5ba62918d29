/*
 * Lays out suggestion cards and the strip they stand in. The strip first draws only as many cards
 * as the window can show and puts empty boxes of the same width in the other places; the first
 * touch or scroll draws the rest. Real cards and placeholders share one outer frame, so the strip
 * keeps its card width when loading ends.
 */
import {Children, type ReactNode, useState} from 'react'
import {type GestureResponderEvent, Pressable, useWindowDimensions, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, tokens, useTextScale, useTheme} from '@/components/theme'

/**
 * Used for the cards, the empty boxes and the count of cards in sight. If the boxes had another
 * width, the strip would change its length under the finger when the cards replace them.
 */
const WIDTH = 165
/** Of the words about somebody: a card that comes later is no higher than the first. */
const TWO_LINES = 2 * tokens.fontSize.xs * tokens.lineHeight.snug

interface StripProps {
  title: string
  /** Stands at the end of the heading. */
  action?: ReactNode
  /**
   * Flattened before counting, so a mapped array counts card by card, and null or false takes up
   * no place.
   */
  children: ReactNode
}

/** A strip of cards under its heading. Those beyond the screen's edge are drawn once it is touched. */
export function CardStrip({title, action, children}: StripProps) {
  const row = useRow()
  // A window 390 wide gives 390 / 165 = 2.36, so three cards. Gaps and padding are left out of the
  // sum, which can only make the count too high, not too low.
  const inSight = Math.ceil(useWindowDimensions().width / WIDTH)
  // Does not go back to false: cards once drawn stay mounted while the strip does.
  const [isTouched, setTouched] = useState(false)
  // Scrolling counts as well as touching, since a strip can be moved without a touch, by a mouse
  // wheel for instance. Repeated calls set the same value and change nothing.
  const touch = () => setTouched(true)
  return (
    <View style={[a.w_full, a.gap_sm, a.py_md]}>
      <View style={[row, a.align_center, a.gap_sm, a.px_lg]}>
        <Text accessibilityRole="header" style={[a.flex_1, a.text_md, a.font_semi_bold]}>
          {title}
        </Text>
        {action}
      </View>
      <DraggableScrollView
        contentContainerStyle={[a.gap_sm, a.px_lg]}
        onTouchStart={touch}
        onScroll={touch}
      >
        {Children.toArray(children).map((card, index) =>
          isTouched || index < inSight ? card : <View key={index} style={{width: WIDTH}} />,
        )}
      </DraggableScrollView>
    </View>
  )
}

interface Props {
  label: string
  picture: ReactNode
  name: string
  words?: string
  /** What one can do without opening it. */
  action: ReactNode
  /**
   * Covers the picture, the name and the words. The action stands outside the pressable area, so
   * using it does not open the card.
   */
  onPress: (event: GestureResponderEvent) => void
}

/** Somebody or something to follow. */
export function SuggestionCard({label, picture, name, words, action, onPress}: Props) {
  const {atoms} = useTheme()
  // The reserved height grows with the text: at a scale of 1.5 it is half as high again. It
  // applies without words too, so the actions of neighbouring cards line up.
  const wordsHeight = TWO_LINES * useTextScale()
  return (
    <CardOuter>
      <Pressable
        accessibilityRole="link"
        accessibilityLabel={label}
        onPress={onPress}
        style={({pressed}) => [
          a.flex_1,
          a.w_full,
          a.align_center,
          a.gap_sm,
          pressed && {opacity: 0.6},
        ]}
      >
        {picture}
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.text_center]}>
          {name}
        </Text>
        <Text
          emoji
          numberOfLines={2}
          style={[
            a.text_xs,
            a.leading_snug,
            a.text_center,
            atoms.text_contrast_medium,
            {minHeight: wordsHeight},
          ]}
        >
          {words}
        </Text>
      </Pressable>
      {action}
    </CardOuter>
  )
}

export const SuggestedFollowPlaceholder = () => <Placeholder round />
export const SuggestedFeedsCardPlaceholder = () => <Placeholder round={false} />

/**
 * The blocks follow the order of a real card: picture, name, two lines of words, button. Only the
 * picture's shape differs, round for people and not for feeds.
 */
const Placeholder = ({round}: {round: boolean}) => (
  <CardOuter>
    <LoadingPlaceholder width={64} height={64} style={round && a.rounded_full} />
    <LoadingPlaceholder width={90} height={14} />
    <LoadingPlaceholder width="100%" height={10} />
    <LoadingPlaceholder width="60%" height={10} />
    <LoadingPlaceholder width={84} height={33} style={[a.rounded_full, a.mt_xs]} />
  </CardOuter>
)

function CardOuter({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        a.flex_1,
        a.align_center,
        a.gap_sm,
        a.p_md,
        a.rounded_lg,
        a.border,
        atoms.border_contrast_low,
        {width: WIDTH},
      ]}
    >
      {children}
    </View>
  )
}
