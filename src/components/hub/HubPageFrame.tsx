import {type ReactNode, useEffect, useRef} from 'react'
import {type ScrollViewInstance, View} from 'react-native'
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
  /** What the page is at: with each change it begins at its top. */
  step?: string
  /** Counts what leads on to the foot of the page: with each it goes there. */
  toEnd?: number
  onEndReached?: () => void
  children: ReactNode
}

/** A hub page that is one list under a head. */
export function HubPageFrame({
  title,
  depth,
  footSpace,
  head,
  who,
  hasFields,
  step,
  toEnd,
  onEndReached,
  children,
}: Props) {
  const list = useRef<ScrollViewInstance>(null)
  useEffect(() => {
    if (step) list.current?.scrollTo({y: 0, animated: false})
  }, [step])
  useEffect(() => {
    if (toEnd) list.current?.scrollToEnd()
  }, [toEnd])
  return (
    <View style={a.flex_1}>
      <IslandWholeList
        ref={list}
        index={hubListIndex(depth)}
        onEndReached={onEndReached}
        fieldOffset={hasFields ? footSpace : undefined}
      >
        <PageHeadSpace />
        {children}
        <View style={{height: footSpace}} />
      </IslandWholeList>
      <PageHead title={title} end={head} who={who} />
    </View>
  )
}
