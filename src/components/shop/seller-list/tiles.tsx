import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {atoms as a} from '@/components/theme'

export type Line<Item> = [Item, ...Item[]]

/** Tiles stand side by side as one reads, so a list draws them line by line. */
export const inLines = <Item,>(items: readonly Item[], each = 2) =>
  items.flatMap((_, at) => (at % each ? [] : [items.slice(at, at + each) as Line<Item>]))

/** One line of two tiles. The last one may stand alone. */
export function TileLine({children}: {children: ReactNode[]}) {
  return (
    <View style={[useRow(), a.px_sm]}>
      {children}
      {children.length === 1 && <View style={[a.flex_1, a.p_sm]} />}
    </View>
  )
}

/** One line of a list that shows its things as rows or as tiles. */
export const ListingLine = ({isGrid, children}: {isGrid: boolean; children: ReactNode[]}) =>
  isGrid ? <TileLine>{children}</TileLine> : children
