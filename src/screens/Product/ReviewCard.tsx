/*
 * Lays out one review from top to bottom: the buyer with date and stars, then the text, the photos
 * and the seller's answer. Each of the last three is left out when it is empty, so a review with
 * only a rating is a single row.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Star_Filled_Corner0_Rounded as Star} from '@/components/icons/Star'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import type {ProductReview} from '@/lib/api/mirvak/commerce/types'
import {formatReviewDate} from './review-date'

/**
 * A fixed size, so the strip of photos has its height before any of them has loaded.
 */
const PHOTO = {width: 88, height: 88, borderRadius: 10}

/** What one buyer says of a thing, and what the seller answers. */
export function ReviewCard({review}: {review: ProductReview}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, paddingStart} = useReading()
  // The default covers a review without the images field; it would not cover null.
  const {rating, text, images = [], createdAt, buyerDisplayName, buyerAvatar, reply} = review
  // An empty name falls back too, not just a missing one. The avatar gets the same name as the
  // line beside it.
  const name = buyerDisplayName || t`A buyer`
  return (
    <View style={a.gap_sm}>
      <View style={[row, a.align_center, a.gap_md]}>
        <UserAvatar size={36} avatar={buyerAvatar} name={name} />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {name}
          </Text>
          <Text style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}>
            {formatReviewDate(createdAt, message => t(message))}
          </Text>
        </View>
        <Stars rating={rating} />
      </View>
      {!!text && (
        <Text emoji selectable style={[a.text_md, atoms.text_contrast_high]}>
          {text}
        </Text>
      )}
      {images.length > 0 && (
        <DraggableScrollView contentContainerStyle={a.gap_sm}>
          {images.map(image => (
            <FadingImage key={image} source={image} style={PHOTO} />
          ))}
        </DraggableScrollView>
      )}
      {!!reply && (
        <View style={paddingStart(16)}>
          <Text style={[a.text_sm, a.font_semi_bold, a.leading_snug]}>{t`The seller answers`}</Text>
          <Text emoji style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
            {reply}
          </Text>
        </View>
      )}
    </View>
  )
}

/**
 * One star for each grade; the label's "of 5" has to change along with this list.
 */
const GRADES = [1, 2, 3, 4, 5]

/**
 * A star is filled when its grade isn't above the rating: 3 fills the first three, and 4.5 fills
 * four, as 5 is more than 4.5. There are no half stars. Screen readers get the row as one image
 * with the rating as its label, not five separate stars.
 */
function Stars({rating}: {rating: number}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={t`${rating} of 5`} style={row}>
      {GRADES.map(grade => (
        <Star
          key={grade}
          width={14}
          fill={grade <= rating ? atoms.text.color : palette.contrast_200}
        />
      ))}
    </View>
  )
}
