import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {StarRow} from '@/components/bookings/service/StarRow'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ProductReview} from '@/lib/trade/api/types'
import {formatReviewDate} from './review-date'

const PHOTO = {width: 88, height: 88, borderRadius: 10}

/** What one buyer says of a thing, and what the seller answers. */
export function ReviewCard({review}: {review: ProductReview}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, paddingStart} = useReading()
  const {rating, text, images = [], createdAt, buyerDisplayName, buyerAvatar, reply} = review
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
        <StarRow rating={rating} size={14} />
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
