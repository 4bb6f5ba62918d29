import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View, type ViewStyle} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {SectionTitle} from '@/components/kit/SectionTitle'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

const FIRST = 3

interface Props<Review> {
  query: {
    isLoading: boolean
    isError: boolean
    hasNextPage: boolean
    isFetchingNextPage: boolean
    fetchNextPage: () => unknown
    refetch: () => unknown
  }
  /** None while nothing is known of them. */
  reviews: readonly Review[] | undefined
  count: number
  grade: number
  gap: ViewStyle
  children: (review: Review) => ReactNode
}

/** What people say of a thing or a service: three of them at first, and all on request. */
export function Voices<Review>({query, reviews, count, grade, gap, children}: Props<Review>) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {isLoading, isError, hasNextPage, isFetchingNextPage} = query
  const [showsAll, setShowsAll] = useState(false)
  const shown = showsAll ? reviews : reviews?.slice(0, FIRST)
  const goesOn = !!reviews && !!shown && (shown.length < reviews.length || hasNextPage)
  const goOn = () => {
    if (showsAll) void query.fetchNextPage()
    setShowsAll(true)
  }
  const average = i18n.number(grade, {maximumFractionDigits: 1})
  const more = showsAll ? t`More reviews` : t`All reviews`
  return (
    <View style={gap}>
      <View style={[row, a.align_baseline, a.gap_sm]}>
        <SectionTitle>{t`Reviews`}</SectionTitle>
        {count > 0 && (
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {t`${average} of 5 · ${plural(count, {one: '# review', other: '# reviews'})}`}
          </Text>
        )}
      </View>
      {isLoading ? (
        <Loading rows={2} subtitle leading="face" />
      ) : isError && !reviews ? (
        <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
          <LoadError
            variant="row"
            sentence={t`The reviews could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        </View>
      ) : shown?.length ? (
        shown.map(children)
      ) : (
        <Text style={[a.text_md, atoms.text_contrast_medium]}>
          {t`Nobody has written about it yet.`}
        </Text>
      )}
      {goesOn && (
        <Button
          label={more}
          color="secondary"
          size="large"
          disabled={isFetchingNextPage}
          onPress={goOn}
        >
          <ButtonText>{more}</ButtonText>
        </Button>
      )}
    </View>
  )
}
