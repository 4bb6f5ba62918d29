import type {ReactNode} from 'react'
import {type DimensionValue, type StyleProp, View, type ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {CommerceMasonryGrid} from '@/components/shop/commerce-tiles/CommerceMasonryGrid'
import {deterministicCommerceAspectRatio} from '@/components/shop/commerce-tiles/measures'
import {atoms as a, useTheme} from '@/components/theme'
import {ShimmerBox, SkeletonBlock} from './ShimmerBox'

/** Shapes of what the marketplace and the sales list are about to show. They know nothing of it. */

interface LineProps {
  width: DimensionValue
  /** Fainter, as the second line of a card. */
  blend?: boolean
  style?: StyleProp<ViewStyle>
}

const Line = ({width, blend = false, style}: LineProps) => (
  <LoadingPlaceholder width={width} height={10} style={[blend && {opacity: 0.6}, style]} />
)

const Pill = ({size, width}: {size: number; width?: number}) => (
  <LoadingPlaceholder width={width ?? 3 * size} height={size} style={a.rounded_full} />
)

const upTo = (count: number) => [...Array(count).keys()]

export function ProductCardSkeleton({compact = false}: {compact?: boolean}) {
  const {alignStart} = useReading()
  const width = compact ? 120 : 160
  return (
    <ShimmerBox style={[alignStart, {width}]}>
      <SkeletonBlock w={width} h={width} r={12} />
      <Line width="80%" style={a.mt_sm} />
      <Line width="40%" style={a.mt_xs} />
    </ShimmerBox>
  )
}

export function MetricCardSkeleton() {
  const {atoms} = useTheme()
  return (
    <ShimmerBox style={[a.flex_1, a.align_center, a.py_md, atoms.bg_contrast_25]}>
      <Line width={40} style={{marginBottom: 4}} />
      <Line width={60} blend />
    </ShimmerBox>
  )
}

/** Four figures that read as one bar. */
export function SalesSummaryStripSkeleton() {
  const {row} = useReading()
  return (
    <View style={[row, a.mx_lg, a.mt_sm, a.overflow_hidden, {gap: 1, borderRadius: 14}]}>
      {upTo(4).map(at => (
        <MetricCardSkeleton key={at} />
      ))}
    </View>
  )
}

function useCard() {
  const {atoms} = useTheme()
  return [a.rounded_md, atoms.bg, atoms.shadow_sm, atoms.border_contrast_low, {borderWidth: 1}]
}

export function OrderCardSkeleton() {
  const {row, alignStart} = useReading()
  return (
    <ShimmerBox style={[a.p_md, a.gap_md, useCard()]}>
      <View style={[row, a.align_center, a.gap_md]}>
        <SkeletonBlock w={40} h={40} r={10} />
        <View style={[a.flex_1, a.gap_xs, alignStart]}>
          <Line width="70%" />
          <Line width="45%" blend />
        </View>
        <Line width={56} />
      </View>
      <View style={[row, a.gap_xs]}>
        <Pill size={20} />
        <Pill size={20} width={76} />
      </View>
    </ShimmerBox>
  )
}

/** For lists that show each purchase as a card. */
export function PurchaseCardSkeleton() {
  const {row, alignStart, alignEnd} = useReading()
  return (
    <ShimmerBox style={[row, a.align_center, a.p_md, a.gap_md, useCard(), {borderRadius: 12}]}>
      <SkeletonBlock w={72} h={72} r={12} />
      <View style={[a.flex_1, a.gap_xs, alignStart]}>
        <Line width="80%" />
        <Line width="50%" blend />
        <View style={a.mt_xs}>
          <Pill size={16} />
        </View>
      </View>
      <View style={[a.gap_xs, alignEnd]}>
        <Line width={60} />
        <Line width={40} blend />
      </View>
    </ShimmerBox>
  )
}

export const OrderListSkeleton = ({count = 3}: {count?: number}) => (
  <View style={[a.px_lg, a.pt_xs, a.gap_sm]}>
    {upTo(count).map(at => (
      <OrderCardSkeleton key={at} />
    ))}
  </View>
)

export function ProductGridSkeleton({count = 6}: {count?: number}) {
  const {row} = useReading()
  return (
    <View style={[row, a.flex_wrap, a.px_md, a.pt_md, {gap: 12}]}>
      {upTo(count).map(at => (
        <ProductCardSkeleton key={at} />
      ))}
    </View>
  )
}

/** Two tiles side by side. They stand still by themselves. */
export function TwoTiles() {
  const {row, alignStart} = useReading()
  const tile = (first: DimensionValue, second: DimensionValue) => (
    <View style={[a.flex_1, alignStart]}>
      <SkeletonBlock w="100%" h={190} r={16} />
      <SkeletonBlock w={first} h={8} r={4} style={{marginTop: 8}} />
      <SkeletonBlock w={second} h={8} r={4} style={{marginTop: 4}} />
    </View>
  )
  return (
    <View style={[row, {gap: 12}]}>
      {tile('80%', '40%')}
      {tile('70%', '45%')}
    </View>
  )
}

/** `children` are the pictures, where they are known already. */
export function ProductDetailSkeleton({width, children}: {width: number; children?: ReactNode}) {
  const {alignStart} = useReading()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      {children ?? <SkeletonBlock w={width} h={width} r={0} />}
      <ShimmerBox style={[a.px_lg, a.pt_lg, a.gap_md, alignStart]}>
        <LoadingPlaceholder width="72%" height={24} />
        <LoadingPlaceholder width={96} height={20} />
        <LoadingPlaceholder width="100%" height={14} />
        <LoadingPlaceholder width="88%" height={14} />
      </ShimmerBox>
    </View>
  )
}

const TILES = ['lamp', 'bowl', 'rug', 'basket', 'mirror', 'kettle', 'chair', 'drum']
const itself = (tile: string) => tile

/** Stands where the tiles of the shops will. */
export function ShopMarketplaceSkeleton() {
  const {alignStart} = useReading()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      <ShimmerBox>
        <CommerceMasonryGrid
          items={TILES}
          getKey={itself}
          getAspectRatio={deterministicCommerceAspectRatio}
          renderTile={(_, index, aspectRatio) => (
            <View style={[a.gap_xs, alignStart]}>
              <SkeletonBlock w="100%" h="auto" r={14} style={{aspectRatio, marginBottom: 2}} />
              <Line width={index % 2 ? '72%' : '56%'} />
              <Line width="34%" />
            </View>
          )}
        />
      </ShimmerBox>
    </View>
  )
}
