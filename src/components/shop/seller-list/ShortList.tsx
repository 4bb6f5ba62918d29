import {type ComponentProps, Fragment, type ReactNode} from 'react'
import {RefreshControl} from 'react-native'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a, useTheme} from '@/components/theme'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

interface Props<Item> {
  query: {data?: readonly Item[]; isError: boolean; refetch: Parameters<typeof usePull>[0]}
  /** What went wrong where it could not be loaded. */
  failure: string
  empty: ReactNode
  /** They are rows with spaces of their own, and no cards. */
  hasRows?: boolean
  /** Over the first card. */
  top?: ReactNode
  /** Under the last card, and under what says that there is none. */
  below?: ReactNode
  scrollRef?: ComponentProps<typeof Layout.Content>['ref']
  children: (item: Item, index: number) => ReactNode
}

/** The few cards of a seller's list that comes all at once, or what is in their place. */
export function ShortList<Item extends {id?: string}>({
  query,
  failure,
  empty,
  hasRows = false,
  top,
  below,
  scrollRef,
  children,
}: Props<Item>) {
  const {atoms} = useTheme()
  const {data, isError, refetch} = query
  const pull = usePull(refetch)
  const bottom = useBottomBarOffset(24)
  return (
    <Layout.Content
      ref={scrollRef}
      contentContainerStyle={[a.px_lg, a.pt_sm, !hasRows && a.gap_md, {paddingBottom: bottom}]}
      refreshControl={
        <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
      }
    >
      {data?.length ? (
        <>
          {top}
          {data.map((item, index) => (
            <Fragment key={item.id ?? index}>{children(item, index)}</Fragment>
          ))}
          {below}
        </>
      ) : data ? (
        <>
          {empty}
          {below}
        </>
      ) : isError ? (
        <LoadError variant="page" sentence={failure} onRetry={() => void refetch()} />
      ) : hasRows ? (
        <Loading rows={6} leading="thumb" subtitle />
      ) : (
        <Surface>
          <Loading rows={4} subtitle />
        </Surface>
      )}
    </Layout.Content>
  )
}
