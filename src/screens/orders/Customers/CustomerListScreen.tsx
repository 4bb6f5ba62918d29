import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {SubheaderActionButton} from '@/components/controls/SubheaderActionButton'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as OutOfBox} from '@/components/icons/ArrowOutOfBox'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {useRow} from '@/components/kit/row'
import {MOST_SCALE} from '@/components/kit/tokens'
import {LoadError} from '@/components/List/LoadError'
import {PagedList} from '@/components/List/PagedList'
import {Empty} from '@/components/notes/Empty'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {Loading} from '@/components/studio-kit/Loading'
import {DoorPill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDebouncedValue} from '@/lib/async/slow-values'
import type {CustomerSegment} from '@/lib/orders/api/customers'
import {useCustomerPages} from '@/state/orders/queries/customers'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useAffiliateApplicationsQuery} from '@/state/shop/queries/affiliates'
import {useRoomsBarEnabled} from '@/state/studio/rooms/chrome'
import {rowsOf} from '@/state/trade/queries/pages'
import {CustomerRow} from './CustomerRow'
import {SortMenu} from './SortMenu'
import {useExport} from './useExport'
import {SEGMENTS, SORTS, useSegmentLabels} from './words'

type Segment = 'all' | CustomerSegment
const TYPING_MS = 300

/** Who bought from the shop. */
export function CustomerListScreen() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const row = useRow()
  const isHosted = useIsHosted()
  const labels = useSegmentLabels()
  const [segment, setSegment] = useState<Segment>('all')
  const [sortAt, setSortAt] = useState(0)
  const search = useListSearch(t`Search customers`)
  const words = search.query.trim()
  const settled = useDebouncedValue(words, TYPING_MS)
  // A search that is over counts no more, at once.
  const typed = words && settled
  const asked = {
    ...SORTS[sortAt],
    ...(segment !== 'all' && {segment}),
    ...(typed && {search: typed}),
  }
  const query = useCustomerPages(asked)
  const {isBusy, exportList} = useExport(asked)
  const customers = rowsOf(query.data, page => page.customers)
  const counts = query.data?.pages[0]?.segments
  const applications = useAffiliateApplicationsQuery('pending').data
  const isNarrowed = segment !== 'all' || typed !== ''
  const hasAny = customers.length > 0 || isNarrowed || query.isPending
  const showAll = () => {
    setSegment('all')
    search.close()
  }

  return (
    <StudioScreen testID="customers">
      <StudioHead
        title={t`Customers`}
        search={isHosted ? undefined : search.field}
        pills={
          hasAny && (
            <FilterChips<Segment>
              label={t`Which customers`}
              items={(['all', ...SEGMENTS] as const).map(key => ({
                key,
                label: labels[key],
                count: key === 'all' ? undefined : counts?.[key],
              }))}
              chosen={segment}
              onChoose={setSegment}
            />
          )
        }
        buttons={
          customers.length > 0 && (
            <>
              {!isHosted && search.button}
              <ExportButton isBusy={isBusy} onPress={exportList} />
            </>
          )
        }
      />
      <PagedList
        items={customers}
        keyOf={({id}) => id}
        renderItem={({item}) => (
          <CustomerRow
            customer={item}
            onPress={() => navigation.navigate('CustomerDetail', {customerId: item.id})}
          />
        )}
        query={query}
        list={{keyboardShouldPersistTaps: 'handled'}}
        top={
          search.isOpen ? undefined : (
            <View style={[row, a.flex_wrap, a.align_center, a.justify_between, a.px_lg, a.pb_xs]}>
              <View>{customers.length > 1 && <SortMenu at={sortAt} onChange={setSortAt} />}</View>
              {/* The hub has its own way there. */}
              {!isHosted && (
                <DoorPill
                  testID="toPartners"
                  label={t`Partners`}
                  count={applications?.length}
                  accessibilityHint={t`Shows who wants to recommend your products`}
                  onPress={() => navigation.navigate('AffiliateApplications')}
                />
              )}
            </View>
          )
        }
        loading={
          <View style={a.px_lg}>
            <Loading rows={8} leading="face" subtitle />
          </View>
        }
        failed={
          <LoadError
            variant="page"
            sentence={t`Your customers could not be loaded.`}
            onRetry={() => void query.refetch()}
          />
        }
        empty={
          isNarrowed ? (
            <Empty
              icon={Glass}
              sentence={t`No customer matches.`}
              action={{label: t`Show all`, onPress: showAll}}
              page
            />
          ) : (
            <Empty
              icon={People}
              sentence={t`The people who buy from you will appear here, with all they have bought.`}
              page
            />
          )
        }
      />
    </StudioScreen>
  )
}

function ExportButton({isBusy, onPress}: {isBusy: boolean; onPress: () => void}) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const isHosted = useIsHosted()
  const hasRoomsBar = useRoomsBarEnabled()
  const label = t`Export the customers`
  const hint = t`Passes the list to another app as a table`
  const word = (
    <Text
      maxFontSizeMultiplier={MOST_SCALE}
      style={[a.text_md, a.font_bold, {color: palette.primary_600}, isBusy && {opacity: 0.5}]}
    >
      {t`Export`}
    </Text>
  )
  if (isHosted) {
    return (
      <SubheaderActionButton accessibilityLabel={label} accessibilityHint={hint} onPress={onPress}>
        {word}
      </SubheaderActionButton>
    )
  }
  if (hasRoomsBar) return <HeadButton icon={OutOfBox} label={label} hint={hint} onPress={onPress} />
  return (
    <Pressable
      testID="exportCustomers"
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-busy={isBusy}
      hitSlop={6}
      onPress={onPress}
      style={({pressed}) => [a.px_sm, a.justify_center, pressed && {opacity: 0.6}]}
    >
      {word}
    </Pressable>
  )
}
