import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {EditSheet} from '@/components/edit-sheet/EditSheet'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {useRow} from '@/components/kit/row'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {ReviewCard} from '@/components/trade/ReviewCard'
import {ratingOf} from '@/lib/shop/market/rating'
import {formatReviewDate} from '@/lib/shop/review-date'
import type {ProductReview} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useProductQuery} from '@/state/shop/queries/products'
import {useProductReviewsFlat} from '@/state/shop/queries/reviews'
import {AnswerForm} from './AnswerForm'
import {StarRow} from './StarRow'

type Sort = 'newest' | 'highest' | 'lowest'

/** What buyers say of one product, and what its seller answers. */
export function ProductReviewsScreen({route}: ScreenProps<'ProductReviews'>) {
  const {t} = useLingui()
  const [sort, setSort] = useState<Sort>('newest')
  const {productId} = route.params
  const query = useProductReviewsFlat(productId, sort)
  const {currentAccount} = useSession()
  const {data: product} = useProductQuery(productId)
  // Staff may read them.
  const isOwn = !product?.sellerDid || product.sellerDid === currentAccount?.did
  const {reviews, distribution} = query
  const control = Dialog.useDialogControl()
  const [answered, setAnswered] = useState<ProductReview>()
  const answer = (review: ProductReview) => {
    setAnswered(review)
    control.open()
  }
  const hasAny = reviews.length > 0 || query.isPending
  return (
    <StudioScreen testID="productReviews">
      <StudioHead
        title={t`Reviews`}
        pills={
          hasAny && (
            <FilterChips<Sort>
              label={t`Sort by`}
              items={[
                {key: 'newest', label: t({message: 'Newest', context: 'Reviews'})},
                {key: 'highest', label: t({message: 'Best', context: 'Reviews'})},
                {key: 'lowest', label: t({message: 'Worst', context: 'Reviews'})},
              ]}
              chosen={sort}
              onChoose={setSort}
            />
          )
        }
      />
      <PagedList
        items={reviews}
        keyOf={({id}) => id}
        renderItem={({item}) => (
          <View style={[a.px_lg, a.pb_2xl]}>
            <Said review={item} onAnswer={isOwn ? answer : undefined} />
          </View>
        )}
        query={query}
        top={reviews.length ? <Summary distribution={distribution} /> : undefined}
        loading={
          <View style={a.px_lg}>
            <Loading rows={5} leading="face" subtitle />
          </View>
        }
        failed={
          <LoadError
            variant="page"
            sentence={t`The reviews could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        }
        empty={<Empty icon={Star} sentence={t`Nobody has written about it yet.`} page />}
      />
      <EditSheet fits control={control}>
        {answered && <AnswerForm review={answered} onClose={() => control.close()} />}
      </EditSheet>
    </StudioScreen>
  )
}

interface SaidProps {
  review: ProductReview
  /** Nothing for who can't give an answer. */
  onAnswer?: (review: ProductReview) => void
}

function Said({review, onAnswer}: SaidProps) {
  const {t} = useLingui()
  const {buyerDisplayName, reply} = review
  const name = buyerDisplayName || t`A buyer`
  return (
    <ReviewCard
      testID={`review-${review.id}`}
      name={name}
      avatar={review.buyerAvatar}
      stars={<StarRow rating={review.rating} size={14} />}
      when={formatReviewDate(review.createdAt, message => t(message))}
      text={review.text}
      images={review.images}
      answer={reply}
      isSeller={!!onAnswer}
      action={
        onAnswer && (
          <HeadButton
            icon={Pencil}
            label={reply ? t`Change your answer to ${name}` : t`Answer ${name}`}
            onPress={() => onAnswer(review)}
          />
        )
      }
    />
  )
}

function Summary({distribution}: {distribution?: Record<string, number>}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const {count, grade} = ratingOf(distribution)
  if (!count) return <View style={a.pt_sm} />
  return (
    <View style={[row, a.align_center, a.gap_md, a.px_lg, a.pt_md, a.pb_xl]}>
      <Text style={[a.text_3xl, a.font_bold, a.tabular]}>
        {i18n.number(grade, {maximumFractionDigits: 1})}
      </Text>
      <View style={a.gap_2xs}>
        <StarRow rating={Math.round(grade)} />
        <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          {t`${plural(count, {one: '# review', other: '# reviews'})}`}
        </Text>
      </View>
    </View>
  )
}
