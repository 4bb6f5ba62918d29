import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Star_Filled_Corner0_Rounded as Star} from '@/components/icons/Star'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {FadingImage} from '@/components/media/FadingImage'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import type {ProductReview} from '@/lib/api/mirvak/commerce/types'
import {useProductReviewsFlat} from '@/state/queries/commerce/reviews'
import {formatReviewDate} from './review-date'

const FIRST = 3

/** What those say who have bought it: three of them at first, and all on request. */
export function Reviews({productId}: {productId: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const query = useProductReviewsFlat(productId)
  const {reviews, distribution, isLoading, isError, hasNextPage, isFetchingNextPage} = query
  const [showsAll, setShowsAll] = useState(false)
  const {count, average} = ratingOf(distribution)
  const shown = showsAll ? reviews : reviews.slice(0, FIRST)
  const goesOn = shown.length < reviews.length || hasNextPage
  const goOn = () => {
    if (showsAll) void query.fetchNextPage()
    setShowsAll(true)
  }
  return (
    <View style={a.gap_lg}>
      <View style={[row, a.align_baseline, a.gap_sm]}>
        <Text accessibilityRole="header" style={[a.text_xl, a.font_bold]}>{t`Reviews`}</Text>
        {count > 0 && (
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {t`${average} of 5 · ${plural(count, {one: '# review', other: '# reviews'})}`}
          </Text>
        )}
      </View>
      {isLoading ? (
        <Loading rows={2} subtitle leading="face" />
      ) : isError && !reviews.length ? (
        <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
          <LoadError
            variant="row"
            sentence={t`The reviews could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        </View>
      ) : reviews.length ? (
        shown.map(review => <Review key={review.id} review={review} />)
      ) : (
        <Text style={[a.text_md, atoms.text_contrast_medium]}>
          {t`Nobody has written about it yet.`}
        </Text>
      )}
      {goesOn && (
        <Button
          label={showsAll ? t`More reviews` : t`All reviews`}
          color="secondary"
          size="large"
          disabled={isFetchingNextPage}
          onPress={goOn}
        >
          <ButtonText>{showsAll ? t`More reviews` : t`All reviews`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

function ratingOf(distribution: Record<string, number> = {}) {
  const grades = Object.entries(distribution)
  const count = grades.reduce((sum, [, people]) => sum + people, 0)
  const points = grades.reduce((sum, [grade, people]) => sum + Number(grade) * people, 0)
  return {count, average: count ? Math.round((points / count) * 10) / 10 : 0}
}

const PHOTO = {width: 88, height: 88, borderRadius: 10}

function Review({review}: {review: ProductReview}) {
  const {t, i18n} = useLingui()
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
            {formatReviewDate(createdAt, message => i18n._(message))}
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

const GRADES = [1, 2, 3, 4, 5]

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
