/*
 * Lists the places where stock is kept and lets the seller add, edit and delete them. Adding and
 * editing share one sheet: `write` notes which place is meant, or none for a new one, and opens
 * it. Deleting goes through `useRemoveLocation`, which turns the default place away before
 * anything is sent. The list itself comes from the query alone, and no copy of it is held here.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {RefreshControl} from 'react-native'
import {Button} from '@/components/Button/Button'
import {AddRow} from '@/components/controls/AddRow'
import {CirclePlus_Stroke2_Corner0_Rounded as CirclePlus} from '@/components/icons/CirclePlus'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {MirvakSheet} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {useRemove} from '@/components/shop/seller-list/useRemove'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import * as Toast from '@/components/Toast'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import type {InventoryLocation} from '@/lib/shop/api/inventory'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {
  useDeleteInventoryLocationMutation,
  useInventoryLocationsQuery,
} from '@/state/shop/queries/inventory'
import {LocationCard} from './LocationCard'
import {LocationFormDialog} from './LocationFormDialog'

interface Form {
  /**
   * Missing when a new place is being added.
   */
  saved?: InventoryLocation
  /**
   * A running number that serves as the React key of the form in the sheet. It says nothing about
   * the place.
   */
  form: number
}

/** The places where the seller keeps things. */
export function InventoryLocationsScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {purple} = useStatusColors()
  // Decides where adding is offered: in the head when not hosted, otherwise in a row above the
  // cards. That row appears only when there are places, as the empty note brings its own button.
  const isHosted = useIsHosted()
  const {data, isError, refetch} = useInventoryLocationsQuery()
  const pull = usePull(refetch)
  const bottom = useBottomBarOffset(24)
  // Kept apart from `saved` and `form`, so that closing changes nothing but this flag. The form in
  // the sheet keeps its place and its key until the next `write`.
  const [isOpen, setOpen] = useState(false)
  const [{saved, form}, setForm] = useState<Form>({form: 0})
  const remove = useRemoveLocation()

  // Raising the number gives the form a new key, and React mounts it afresh. Opening the same
  // place twice goes from 1 to 2, so text left over from the first time is gone. With `saved` as
  // the only change, the old inputs would stay mounted and keep their state.
  const write = (saved?: InventoryLocation) => {
    setForm({saved, form: form + 1})
    setOpen(true)
  }
  const label = t`Add a place`

  // Places already loaded are shown even if a later reload fails; the error page is for when there
  // is no data at all. An empty list is an answer of its own and gets the invitation, not the
  // loader.
  return (
    <StudioScreen testID="inventoryLocations">
      <StudioHead
        title={t`Where your stock is`}
        buttons={
          !isHosted && (
            <Button
              testID="addLocation"
              label={label}
              accessibilityHint=""
              hitSlop={8}
              style={{padding: 6}}
              onPress={() => write()}
            >
              <CirclePlus size="lg" fill={purple} />
            </Button>
          )
        }
      />
      <Layout.Content
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_md, {paddingBottom: bottom}]}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        {isHosted && !!data?.length && <AddRow label={label} onPress={() => write()} />}
        {data?.length ? (
          data.map(location => (
            <LocationCard
              key={location.id}
              location={location}
              onEdit={() => write(location)}
              onDelete={() => remove(location)}
            />
          ))
        ) : data ? (
          <Empty
            icon={Place}
            sentence={t`A shop, a cellar, a friend’s garage: where do you keep your things?`}
            action={{label, onPress: () => write(), primary: true}}
            page
          />
        ) : isError ? (
          <LoadError
            variant="page"
            sentence={t`The places could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : (
          <Surface>
            <Loading rows={2} subtitle />
          </Surface>
        )}
      </Layout.Content>
      <MirvakSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        label={t`Where your stock is`}
        testID="locationSheet"
      >
        <LocationFormDialog key={form} saved={saved} onDone={() => setOpen(false)} />
      </MirvakSheet>
    </StudioScreen>
  )
}

function useRemoveLocation() {
  const {t} = useLingui()
  const {mutateAsync} = useDeleteInventoryLocationMutation()
  const remove = useRemove(mutateAsync)
  // Takes the whole place and not just its id, because `isDefault` decides whether it may go and
  // `name` appears in the question. For the default place the message is all that happens:
  // `remove` isn't called, so the seller has to choose another default first.
  return ({id, name, isDefault}: InventoryLocation) =>
    isDefault
      ? Toast.show(t`This is your default place. Make another one the default first.`, {
          type: 'error',
        })
      : remove(id, {
          title: t`Delete this place?`,
          message: t`${name} will be gone from your list.`,
          done: t`The place is deleted`,
        })
}
