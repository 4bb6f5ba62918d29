import type {ReactNode} from 'react'
import {View} from 'react-native'
import {IslandWholeList} from '@/components/island/WholeList'
import {atoms as a} from '@/components/theme'
import {hubListIndex} from './list-index'
import {PageHead, PageHeadSpace} from './PageHead'

interface Props {
  title: string
  depth: number
  /** Kept free at the foot. */
  footSpace: number
  head?: ReactNode
  who?: string
  /** Some of it is typed in, and stays in sight over the keyboard. */
  hasFields?: boolean
  children: ReactNode
}

/** A hub page that is one list under a head. */
export const HubPageFrame = ({title, depth, footSpace, head, who, hasFields, children}: Props) => (
  <View style={a.flex_1}>
    <IslandWholeList index={hubListIndex(depth)} fieldOffset={hasFields ? footSpace : undefined}>
      <PageHeadSpace />
      {children}
      <View style={{height: footSpace}} />
    </IslandWholeList>
    <PageHead title={title} end={head} who={who} />
  </View>
)
