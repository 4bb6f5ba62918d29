import type {FlatListProps, ViewStyle} from 'react-native'

interface FadingEdge {
  /** Of a view around the list. */
  around?: ViewStyle
  list?: Pick<FlatListProps<unknown>, 'fadingEdgeLength'>
}

/** Lets the rows of an inverted list fade out over so many points under its upper edge. */
export const fadingTop = (length: number): FadingEdge => ({
  // The list lies upside down: its end is above.
  list: {fadingEdgeLength: {start: 0, end: Math.round(length)}},
})
