import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {ReviewCard} from '@/components/trade/ReviewCard'
import type {ServiceReview} from '@/lib/bookings/api/services/reviews'
import {
  useReplyServiceReviewMutation,
  useServiceReviewPages,
  useServiceReviewSummaryQuery,
  useVoteServiceReviewMutation,
} from '@/state/bookings/queries/services/reviews'
import {useRequireAuth, useSession} from '@/state/session'
import {formatReviewDate} from './review-date'
import {StarRow} from './StarRow'
import {Voices} from './Voices'

interface Props {
  serviceId: string
  sellerDid: string
}

/** What guests say of a service or a stay. */
export function ListingVoices({serviceId, sellerDid}: Props) {
  const {i18n} = useLingui()
  const query = useServiceReviewPages(serviceId)
  const {data: summary} = useServiceReviewSummaryQuery(serviceId)
  const voices = query.data?.pages
    .flatMap(page => page.reviews)
    .filter(({isVisible, title, body}) => isVisible && (title || body))
  return (
    <Voices
      query={query}
      reviews={voices}
      count={summary?.totalReviews ?? 0}
      grade={summary?.averageRating ?? 0}
      gap={a.gap_xl}
    >
      {review => (
        <ReviewCard
          key={review.id}
          name={review.reviewerDisplayName || review.reviewerHandle}
          avatar={review.reviewerAvatar}
          stars={<StarRow rating={review.rating} />}
          when={formatReviewDate(review.createdAt, i18n)}
          title={review.title}
          text={review.body}
          images={review.images}
          answer={review.sellerReply}
        >
          <Doings review={review} sellerDid={sellerDid} />
        </ReviewCard>
      )}
    </Voices>
  )
}

/** The seller can answer a review, everybody else can say that it helped. */
function Doings({review, sellerDid}: {review: ServiceReview; sellerDid: string}) {
  const did = useSession().currentAccount?.did
  if (did === review.reviewerDid) return null
  if (did !== sellerDid) return <Helpful review={review} />
  return review.sellerReply ? null : <Answer review={review} />
}

function Helpful({review: {id, serviceId, helpfulCount}}: {review: ServiceReview}) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {atoms} = useTheme()
  const requireAuth = useRequireAuth()
  const {mutateAsync: vote} = useVoteServiceReviewMutation()
  const [hasVoted, setVoted] = useState(false)
  const {isBusy, once} = useOnce()
  const press = () =>
    requireAuth(() =>
      once(async () => {
        try {
          await vote({serviceId, reviewId: id})
          setVoted(true)
        } catch (error) {
          Toast.showError(error)
        }
      }),
    )
  const words = hasVoted ? t`You found this helpful` : t`Helpful`
  return (
    <Pressable
      role="button"
      accessibilityLabel={words}
      accessibilityHint={t`Tells others that this review helped`}
      disabled={hasVoted || isBusy}
      hitSlop={12}
      onPress={press}
      style={({pressed}) => [selfStart, (pressed || isBusy) && {opacity: 0.6}]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, a.tabular, atoms.text_contrast_medium]}>
        {helpfulCount > 0 ? `${words} · ${helpfulCount}` : words}
      </Text>
    </Pressable>
  )
}

function Answer({review: {id, serviceId}}: {review: ServiceReview}) {
  const {t} = useLingui()
  const {selfStart} = useReading()
  const {mutateAsync: reply} = useReplyServiceReviewMutation()
  const [text, setText] = useState<string>()
  const {isBusy, once} = useOnce()
  if (text === undefined) {
    return (
      <Button
        label={t`Answer`}
        color="secondary"
        size="small"
        style={selfStart}
        onPress={() => setText('')}
      >
        <ButtonText>{t`Answer`}</ButtonText>
      </Button>
    )
  }
  const send = () =>
    once(async () => {
      try {
        await reply({serviceId, reviewId: id, reply: text.trim()})
      } catch (error) {
        Toast.showError(error)
      }
    })
  return (
    <View style={a.gap_sm}>
      <Field
        label={t`Your answer`}
        value={text}
        onChangeText={setText}
        multiline
        autoFocus
        editable={!isBusy}
      />
      <Button
        label={t`Send the answer`}
        color="primary"
        size="small"
        style={selfStart}
        disabled={isBusy || !text.trim()}
        onPress={send}
      >
        <ButtonText>{t`Send`}</ButtonText>
      </Button>
    </View>
  )
}
