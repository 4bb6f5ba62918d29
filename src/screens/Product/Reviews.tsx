import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {ratingOf} from '@/lib/market/rating'
import {useProductReviewsFlat} from '@/state/queries/commerce/reviews'
import {ReviewCard} from './ReviewCard'

const FIRST = 3

/** What those say who have bought it: three of them at first, and all on request. */
export function Reviews({productId}: {productId: string}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const query = useProductReviewsFlat(productId)
  const {reviews, distribution, isLoading, isError, hasNextPage, isFetchingNextPage} = query
  const [showsAll, setShowsAll] = useState(false)
  const {count, grade} = ratingOf(distribution)
  const average = i18n.number(grade, {maximumFractionDigits: 1})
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
        shown.map(review => <ReviewCard key={review.id} review={review} />)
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
