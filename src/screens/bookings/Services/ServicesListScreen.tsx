import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {AddRow} from '@/components/controls/AddRow'
import {useDialogControl} from '@/components/Dialog'
import {CalendarClock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/CalendarClock'
import {MirvakGrid} from '@/components/icons/MirvakGrid'
import {MirvakList} from '@/components/icons/MirvakList'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {SelectionBar} from '@/components/shop/seller-list/SelectionBar'
import {inLines, ListingLine} from '@/components/shop/seller-list/tiles'
import {FilterChips} from '@/components/studio/StudioScreen/FilterChips'
import {HeadButton, StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {useListSearch} from '@/components/studio/StudioScreen/useListSearch'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {isStay} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {canBePublished} from '@/lib/bookings/service-form'
import {
  useBookableSummaryQuery,
  useServicesQuery,
  useUpdateServiceMutation,
} from '@/state/bookings/queries/services/services'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useRoomsBarEnabled} from '@/state/studio/rooms/chrome'
import {useScopedProjectId} from '@/state/studio/rooms/scope'
import {useActiveStudioStore} from '@/state/studio/rooms/stores'
import {NewServiceDialog} from './NewServiceDialog'
import {ServiceItem} from './ServiceItem'
import {ServicesEmpty} from './ServicesEmpty'
import {findServices, inStatus, type StatusFilter} from './shape'
import {WhoseTime} from './WhoseTime'

const FILTERS: StatusFilter[] = ['all', 'active', 'draft', 'archived']
const NONE: Service[] = []

/** What people can book at the store: its owner's list, and what staff see of it. */
export function ServicesListScreen() {
  const {t} = useLingui()
  const isHosted = useIsHosted()
  const {storeDid, isOwn} = useActiveStudioStore()
  const query = useServicesQuery({
    ...(!isOwn && {sellerDid: storeDid}),
    projectId: useScopedProjectId(),
    includeArchived: true,
  })
  const {data: services = NONE, isPending, isError, refetch} = query
  const [filter, setFilter] = useState<StatusFilter>('all')
  const [isGrid, setGrid] = useState(false)
  const search = useListSearch(t`Search services`)
  const pull = usePull(refetch)
  const selection = useSelection(services, refetch)
  const adding = useDialogControl()
  const bottom = useBottomBarOffset(24)

  const found = findServices(services, filter, search.query)
  const names = {
    all: t({message: 'All', context: 'All services'}),
    active: t`Active`,
    draft: t`Drafts`,
    archived: t`Archived`,
  }

  return (
    <StudioScreen testID="servicesList">
      {selection.isOn ? (
        <Selecting selection={selection} />
      ) : (
        <StudioHead
          title={t`Services`}
          search={search.field}
          pills={
            services.length > 0 && (
              <FilterChips
                label={t`Which services`}
                items={FILTERS.map(key => ({
                  key,
                  label: names[key],
                  count: key === 'all' ? undefined : inStatus(services, key).length,
                }))}
                chosen={filter}
                onChoose={setFilter}
              />
            )
          }
          buttons={
            // An empty list has its own way to the first one.
            services.length > 0 && (
              <Buttons
                isGrid={isGrid}
                onGrid={() => setGrid(!isGrid)}
                search={search.button}
                onAdd={isOwn && !isHosted ? adding.open : undefined}
              />
            )
          }
        />
      )}
      {isPending ? (
        <View style={a.px_lg}>
          <Loading rows={6} leading="thumb" subtitle />
        </View>
      ) : isError && !services.length ? (
        <LoadError
          variant="page"
          sentence={t`The services could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <List
          data={inLines(found, isGrid ? 2 : 1)}
          extraData={selection.ids}
          keyExtractor={([{id}]) => `${isGrid} ${id}`}
          renderItem={({item: line}) => (
            <ListingLine isGrid={isGrid}>
              {line.map(service => (
                <ServiceItem
                  key={service.id}
                  service={service}
                  isTile={isGrid}
                  canEdit={isOwn}
                  isSelected={selection.isOn ? selection.ids.includes(service.id) : undefined}
                  onToggle={() => selection.toggle(service.id)}
                />
              ))}
            </ListingLine>
          )}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{paddingBottom: bottom}}
          {...pull}
          ListHeaderComponent={
            <>
              {isOwn && <NoTimes sellerDid={storeDid} services={services} />}
              {isOwn && !selection.isOn && <WhoseTime services={services} />}
              {isHosted && isOwn && services.length > 0 && !selection.isOn && !search.isOpen && (
                <AddRow testID="addService" label={t`Add a service`} onPress={adding.open} />
              )}
            </>
          }
          ListEmptyComponent={
            <ServicesEmpty
              hasAny={services.length > 0}
              canEdit={isOwn}
              onQuickStart={adding.open}
              onClearFilters={() => {
                setFilter('all')
                search.close()
              }}
              onRefresh={pull.onRefresh}
            />
          }
        />
      )}
      {isOwn && <NewServiceDialog control={adding} />}
    </StudioScreen>
  )
}

/** What is on offer at a shop without opening hours can be seen by everybody, and booked by nobody. */
function NoTimes({sellerDid, services}: {sellerDid?: string; services: readonly Service[]}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const isOffered = services.some(one => one.status === 'active' && !isStay(one))
  const {data} = useBookableSummaryQuery({did: sellerDid, enabled: isOffered})
  if (!isOffered || data?.hasAvailability !== false) return null
  return (
    <View style={[a.px_lg, a.pb_md]}>
      <Surface>
        <Row
          testID="noTimes"
          icon={Clock}
          title={t`Set your opening hours`}
          subtitle={t`Nobody can book before that.`}
          subtitleLines={2}
          chevron
          onPress={() => navigation.navigate('BookingsHub', {tab: 'hours'})}
        />
      </Surface>
    </View>
  )
}

interface ButtonsProps {
  isGrid: boolean
  onGrid: () => void
  search: ReactNode
  onAdd?: () => void
}

function Buttons({isGrid, onGrid, search, onAdd}: ButtonsProps) {
  const {t} = useLingui()
  const hasRoomsBar = useRoomsBarEnabled()
  return (
    <>
      {search}
      {!hasRoomsBar && (
        <HeadButton
          icon={isGrid ? MirvakList : MirvakGrid}
          label={isGrid ? t`Show as a list` : t`Show as tiles`}
          onPress={onGrid}
        />
      )}
      {onAdd && (
        <HeadButton testID="addService" icon={Plus} label={t`Add a service`} onPress={onAdd} />
      )}
    </>
  )
}

/** Some of the services, chosen to be put online together. */
function useSelection(services: readonly Service[], refetch: () => Promise<unknown>) {
  const {t} = useLingui()
  const update = useUpdateServiceMutation()
  const {isBusy, once} = useOnce()
  const [chosen, setChosen] = useState<readonly string[]>([])
  const ids = chosen.filter(id => services.some(service => service.id === id))

  const handleBatchActivate = () =>
    once(async () => {
      let activated = 0
      const ready = ids.filter(id => services.some(one => one.id === id && canBePublished(one)))
      for (const id of ready) {
        try {
          await update.mutateAsync({id, input: {status: 'active'}})
          activated++
        } catch {
          // It stays as it was, and the count tells.
        }
      }
      setChosen([])
      const all = ids.length
      if (activated === all) {
        Toast.show(
          t`${plural(activated, {one: '# service can be booked now', other: '# services can be booked now'})}`,
          {type: 'success'},
        )
      } else {
        Toast.show(
          ready.length < all
            ? t`${activated} of ${all} can be booked now. The others need a price first.`
            : t`${activated} of ${all} can be booked now. The others stay as they were.`,
          {type: activated ? 'warning' : 'error'},
        )
      }
      await refetch()
    })

  return {
    ids,
    isOn: ids.length > 0,
    isBusy,
    toggle: (id: string) => {
      if (!isBusy) setChosen(ids.includes(id) ? ids.filter(one => one !== id) : [...ids, id])
    },
    end: () => setChosen([]),
    handleBatchActivate,
  }
}

function Selecting({selection}: {selection: ReturnType<typeof useSelection>}) {
  const {t} = useLingui()
  return (
    <SelectionBar selection={selection} isBusy={selection.isBusy}>
      <Button
        testID="activateServices"
        label={t`Publish`}
        size="small"
        color="primary"
        onPress={selection.handleBatchActivate}
      >
        <ButtonText>{t`Publish`}</ButtonText>
      </Button>
    </SelectionBar>
  )
}
