import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useRow} from '@/components/kit/row'
import type {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {atoms as a} from '@/components/theme'

interface Props {
  search: ReturnType<typeof useListSearch>
  /** What the list can be narrowed to. */
  children: ReactNode
}

/** A list can be narrowed while its rows are being chosen, too: what it hides is no longer chosen. */
export function Narrowing({search, children}: Props) {
  const row = useRow()
  if (search.field) {
    return <View style={[row, a.align_center, a.px_lg, a.py_xs]}>{search.field}</View>
  }
  return (
    <View style={[row, a.align_center]}>
      <View style={a.flex_1}>{children}</View>
      <View style={a.px_sm}>{search.button}</View>
    </View>
  )
}
