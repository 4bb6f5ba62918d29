import type {ScrollViewProps, ViewStyle} from 'react-native'

/** For a scroll view that turns one page a swipe, and for each of its pages. */
export const PAGED: Pick<ScrollViewProps, 'pagingEnabled' | 'style'> = {pagingEnabled: true}
export const PAGE: ViewStyle = {}
