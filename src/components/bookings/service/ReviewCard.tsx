import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ServiceReview} from '@/lib/bookings/api/services/reviews'
import {formatReviewDate} from './review-date'
import {StarRow} from './StarRow'

interface Props {
  review: ServiceReview
  /** What can be done with it. */
  children?: ReactNode
}

/** What one guest says of a service, and what the seller answered. */
export function ReviewCard({review, children}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {reviewerAvatar, reviewerDisplayName, reviewerHandle, rating, createdAt} = review
  const {title, body, sellerReply} = review
  const name = reviewerDisplayName || reviewerHandle || t`Buyer`
  return (
    <View
      style={[
        a.gap_sm,
        a.p_lg,
        a.border,
        atoms.border_contrast_low,
        {borderRadius: RADIUS.surface},
      ]}
    >
      <View style={[row, a.align_center, a.gap_md]}>
        <UserAvatar size={32} avatar={reviewerAvatar} name={name} />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {name}
          </Text>
          <View style={[row, a.align_center, a.gap_sm]}>
            <StarRow rating={rating} />
            <Text style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}>
              {formatReviewDate(createdAt, i18n)}
            </Text>
          </View>
        </View>
      </View>
      {!!title && (
        <Text emoji selectable style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
      )}
      {!!body && (
        <Text emoji selectable style={[a.text_md, atoms.text_contrast_high]}>
          {body}
        </Text>
      )}
      {!!sellerReply && (
        <View style={[a.p_md, a.gap_2xs, atoms.bg_contrast_25, {borderRadius: RADIUS.thumb}]}>
          <Text
            style={[
              a.text_2xs,
              a.font_bold,
              atoms.text_contrast_medium,
              {textTransform: 'uppercase', letterSpacing: 0.5},
            ]}
          >
            {t`The seller answers`}
          </Text>
          <Text emoji selectable style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
            {sellerReply}
          </Text>
        </View>
      )}
      {children}
    </View>
  )
}
