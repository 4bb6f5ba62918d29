/*
 * Draws one review from top to bottom: the writer's head with stars and date, then title, text,
 * photos, the seller's answer, and whatever the caller adds below. It fetches nothing and keeps no
 * state; stars, date and buttons arrive finished from the caller. Parts without content are left
 * out entirely, so the gap between the blocks never doubles. Fixed styles come from `a`, and
 * colours from the current theme's `atoms`.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {FadingImage} from '@/components/media/FadingImage'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/**
 * A fixed square, so a photo takes up its room before it has loaded and the row does not jump.
 */
const PHOTO = {width: 88, height: 88, borderRadius: RADIUS.thumb}

interface Props {
  testID?: string
  name: string | null | undefined
  avatar: string | null | undefined
  /** The rating, drawn. */
  stars: ReactNode
  /** When it was written. */
  when: string
  title?: string | null
  /**
   * Null, undefined and '' all leave the block out. The `!!` in the markup matters for '': React
   * Native does not accept a bare string outside a `Text`.
   */
  text: string | null | undefined
  /**
   * Leaving it out means an empty list, and then the scrolling row is not mounted at all. Photos
   * are keyed by position, so the same address may occur twice.
   */
  images?: readonly string[]
  /** What the seller answered. */
  answer: string | null | undefined
  /** Whoever reads it is the seller. */
  isSeller?: boolean
  /** A button at the end of its head. */
  action?: ReactNode
  /** What can be done with it, below. */
  children?: ReactNode
}

/** What somebody says of what they bought, and what its seller answers. */
export function ReviewCard({
  testID,
  name,
  avatar,
  stars,
  when,
  title,
  text,
  images = [],
  answer,
  isSeller,
  action,
  children,
}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  // `||` and not `??`, so that an empty name is replaced too. The avatar receives the same name as
  // the line beside it.
  const shownName = name || t`A buyer`
  return (
    <View testID={testID} style={a.gap_sm}>
      <View style={[row, a.align_center, a.gap_md]}>
        <UserAvatar size={36} avatar={avatar} name={shownName} />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {shownName}
          </Text>
          <View style={[row, a.flex_wrap, a.align_center, {columnGap: 8}]}>
            {stars}
            <Text style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}>
              {when}
            </Text>
          </View>
        </View>
        {action}
      </View>
      {!!title && (
        <Text emoji selectable style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
      )}
      {!!text && (
        <Text emoji selectable style={[a.text_md, atoms.text_contrast_high]}>
          {text}
        </Text>
      )}
      {images.length > 0 && (
        <DraggableScrollView contentContainerStyle={a.gap_sm}>
          {images.map((image, at) => (
            <FadingImage key={at} source={image} style={[PHOTO, atoms.bg_contrast_50]} />
          ))}
        </DraggableScrollView>
      )}
      {!!answer && (
        <View style={[a.p_md, a.gap_2xs, atoms.bg_contrast_25, {borderRadius: RADIUS.thumb}]}>
          <Text style={[a.text_sm, a.font_semi_bold, a.leading_snug]}>
            {isSeller ? t({message: 'Your answer', context: 'To a review'}) : t`The seller answers`}
          </Text>
          <Text emoji selectable style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
            {answer}
          </Text>
        </View>
      )}
      {children}
    </View>
  )
}
