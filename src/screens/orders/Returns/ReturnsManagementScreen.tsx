import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Back} from '@/components/icons/ArrowRotateCounterClockwise'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {useReadOn} from '@/components/List/useReadOn'
import {Empty} from '@/components/notes/Empty'
import {useReturnStatusLabels} from '@/components/orders/useReturnLabels'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import type {OrderReturn} from '@/lib/orders/api/returns'
import {summarizeReturn} from '@/lib/orders/return-summary'
import {findByWords} from '@/lib/strings/find'
import {useDisputesQuery} from '@/state/orders/queries/disputes'
import {useReturnsQuery} from '@/state/orders/queries/returns'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {LoadMoreRow} from './LoadMoreRow'
import {ReturnCard} from './ReturnCard'

const FILTERS = ['all', 'pending', 'approved', 'shipped_back', 'received'] as const
type Filter = (typeof FILTERS)[number]

/** What buyers want to give back, to the own shop or to one that somebody works for. */
export function ReturnsManagementScreen({route}: Partial<ScreenProps<'ReturnsManagement'>>) {
  const sellerDid = route?.params?.sellerDid
  const {t} = useLingui()
  const isHosted = useIsHosted()
  const bottom = useBottomBarOffset(24)
  const labels = useReturnStatusLabels()
  const [filter, setFilter] = useState<Filter>('all')
  const search = useListSearch(t`Search returns`)
  const query = useReturnsQuery('seller', filter === 'all' ? undefined : filter, sellerDid)
  const troubles = useDisputesQuery('seller', true, sellerDid)
  const {data: disputes} = troubles
  const {data, isError, isPending, isFetching, hasNextPage, isFetchingNextPage} = query
  const pull = usePull(query.refetch)
  const all = data?.pages.flatMap(({returns = []}) => returns) ?? []
  const found = findByWords(all, search.query, wordsOf)
  useReadOn(query, search.query !== '', found.length)
  const names = {...labels, all: t({message: 'All', context: 'All returns'})}
  const hasAny = all.length > 0 || filter !== 'all' || isPending
  const showAll = () => {
    setFilter('all')
    search.close()
  }
  return (
    <StudioScreen testID="returnsManagement">
      <StudioHead
        title={t`Returns`}
        search={search.field}
        pills={
          hasAny && (
            <FilterChips
              label={t`Which returns`}
              items={FILTERS.map(key => ({key, label: names[key]}))}
              chosen={filter}
              onChoose={setFilter}
            />
          )
        }
        buttons={!isHosted && all.length > 0 && search.button}
      />
      {isPending || (isError && isFetching && !all.length) ? (
        <View style={a.px_lg}>
          <Loading rows={5} subtitle />
        </View>
      ) : isError && !all.length ? (
        <LoadError
          variant="page"
          sentence={t`The returns could not be loaded.`}
          onRetry={() => void query.refetch()}
        />
      ) : (
        <List
          data={found}
          keyExtractor={({id}) => id}
          renderItem={({item}) => (
            <View style={[a.px_lg, a.py_xs]}>
              <ReturnCard sentBack={item} disputes={disputes} />
            </View>
          )}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{paddingBottom: bottom}}
          {...pull}
          ListHeaderComponent={
            troubles.isLoadingError && all.length > 0 ? (
              <LoadError
                variant="row"
                sentence={t`What has been given back already could not be loaded.`}
                onRetry={() => void troubles.refetch()}
              />
            ) : null
          }
          ListEmptyComponent={
            search.query && hasNextPage && !isError ? (
              <View style={a.px_lg}>
                <Loading rows={5} subtitle />
              </View>
            ) : hasAny ? (
              <Empty
                icon={Glass}
                sentence={t`No return matches.`}
                action={{label: t`Show all`, onPress: showAll}}
                page
              />
            ) : (
              <Empty icon={Back} sentence={t`Nobody wants to return anything.`} page />
            )
          }
          ListFooterComponent={
            hasNextPage ? (
              <LoadMoreRow
                loading={isFetchingNextPage}
                label={isError ? t`Try again` : t`Earlier returns`}
                onPress={() => void query.fetchNextPage()}
              />
            ) : null
          }
        />
      )}
    </StudioScreen>
  )
}

function wordsOf(sentBack: OrderReturn) {
  const {title, buyerName, orderNumber} = summarizeReturn(sentBack)
  return [sentBack.rmaNumber, title, buyerName, orderNumber].join(' ')
}
