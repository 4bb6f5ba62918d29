import type {ScrollViewProps, ViewStyle} from 'react-native'

/** A browser would let a quick swipe pass several pages. */
export const PAGED: Pick<ScrollViewProps, 'pagingEnabled' | 'style'> = {
  style: {scrollSnapType: 'y mandatory'} as ViewStyle,
}
export const PAGE = {scrollSnapAlign: 'start', scrollSnapStop: 'always'} as ViewStyle
