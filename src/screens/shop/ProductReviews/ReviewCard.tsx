import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {View} from 'react-native'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ProductReview} from '@/lib/trade/api/types'
import {formatReviewDate} from '@/screens/shop/Product/review-date'
import {StarRow} from './StarRow'

const PHOTO = {width: 64, height: 64, borderRadius: 8}

interface Props {
  review: ProductReview
  /** Opens the seller's answer; nothing for who can't give one. */
  onAnswer?: () => void
}

/** What one buyer says, as the seller reads it. */
export function ReviewCard({review, onAnswer}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const {id, rating, text, images = [], createdAt, buyerDisplayName, buyerAvatar, reply} = review
  const name = buyerDisplayName || t`A buyer`
  return (
    <View
      testID={`review-${id}`}
      style={[
        ...[a.gap_sm, a.p_lg, a.curve_continuous, atoms.bg_contrast_25],
        {borderRadius: RADIUS.surface},
      ]}
    >
      <View style={[row, a.align_center, a.gap_md]}>
        <UserAvatar size={36} avatar={buyerAvatar} name={name} />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {name}
          </Text>
          <View style={[row, a.flex_wrap, a.align_center, {columnGap: 8}]}>
            <StarRow rating={rating} size={14} />
            <Text style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}>
              {formatReviewDate(createdAt, message => t(message))}
            </Text>
          </View>
        </View>
        {onAnswer && (
          <HeadButton
            icon={Pencil}
            label={reply ? t`Change your answer to ${name}` : t`Answer ${name}`}
            onPress={onAnswer}
          />
        )}
      </View>
      {!!text && (
        <Text emoji selectable style={[a.text_md, atoms.text_contrast_high]}>
          {text}
        </Text>
      )}
      {images.length > 0 && (
        <DraggableScrollView contentContainerStyle={a.gap_sm}>
          {images.map((image, at) => (
            <Image
              key={at}
              source={{uri: image}}
              accessibilityIgnoresInvertColors
              contentFit="cover"
              cachePolicy="memory-disk"
              style={[PHOTO, atoms.bg_contrast_50]}
            />
          ))}
        </DraggableScrollView>
      )}
      {!!reply && (
        <View style={[a.p_md, a.gap_2xs, atoms.bg_contrast_50, {borderRadius: RADIUS.thumb}]}>
          <Text style={[a.text_sm, a.font_semi_bold, a.leading_snug]}>
            {onAnswer ? t({message: 'Your answer', context: 'To a review'}) : t`The seller answers`}
          </Text>
          <Text emoji selectable style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
            {reply}
          </Text>
        </View>
      )}
    </View>
  )
}
