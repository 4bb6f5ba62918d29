import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {Star_Filled_Corner0_Rounded as Star} from '@/components/icons/Star'
import {useReading} from '@/components/kit/reading'
import type {PageProps} from '@/components/Pager/PagerItem'
import {ProductReviewCard} from '@/components/shop/reviews/ProductReviewCard'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {useSellerReviewsFlat} from '@/state/shop/queries/reviews'
import {StoreList} from './StoreList'

/** What buyers say of a store's things. */
export function ReviewsTab({page, sellerDid}: {page: PageProps; sellerDid: string}) {
  const {t} = useLingui()
  const [stars, setStars] = useState<number>()
  const query = useSellerReviewsFlat(sellerDid, stars)
  return (
    <StoreList
      page={page}
      items={query.reviews}
      keyOf={({id}) => id}
      head={<StarFilter stars={stars} onChange={setStars} />}
      render={review => (
        <View style={[a.px_lg, a.pb_2xl]}>
          <ProductReviewCard review={review} />
        </View>
      )}
      loading={
        <View style={a.px_lg}>
          <Loading rows={4} subtitle leading="face" />
        </View>
      }
      empty={{
        icon: Star,
        sentence: stars ? t`No review has this many stars.` : t`Nobody has reviewed a product yet.`,
      }}
      source={query}
    />
  )
}

const ALL = undefined
const FILTERS = [ALL, 5, 4, 3, 2, 1]

interface FilterProps {
  /** Nothing for all reviews. */
  stars: number | undefined
  onChange: (stars: number | undefined) => void
}

export function StarFilter({stars: chosen, onChange}: FilterProps) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const {warning} = useStatusColors()
  return (
    <DraggableScrollView contentContainerStyle={[a.px_lg, a.pb_xl, a.gap_sm]}>
      {FILTERS.map(stars => {
        const isSelected = stars === chosen
        const ink = isSelected ? atoms.bg.backgroundColor : atoms.text.color
        return (
          <Pressable
            key={stars ?? 0}
            role="button"
            accessibilityLabel={
              stars
                ? t`${plural(stars, {one: 'Reviews with # star', other: 'Reviews with # stars'})}`
                : t`All reviews`
            }
            accessibilityHint={t`Shows only these reviews`}
            aria-selected={isSelected}
            hitSlop={{top: 4, bottom: 4}}
            onPress={() => onChange(isSelected ? ALL : stars)}
            style={({pressed}) => [
              row,
              styles.chip,
              isSelected ? {backgroundColor: atoms.text.color} : atoms.bg_contrast_25,
              pressed && {opacity: 0.7},
            ]}
          >
            {stars && <Star width={14} fill={isSelected ? ink : warning} />}
            <Text style={[a.text_sm, a.font_semi_bold, a.tabular, {color: ink}]}>
              {stars ? i18n.number(stars) : t({message: 'All', context: 'Reviews'})}
            </Text>
          </Pressable>
        )
      })}
    </DraggableScrollView>
  )
}

const styles = StyleSheet.create({
  chip: {
    height: 36,
    minWidth: 48,
    paddingHorizontal: 10,
    gap: 5,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
  },
})
