/*
 * Lists the seller's delivery zones and lets them be added, changed and deleted. The query feeds
 * the list, and each button to add or change goes through open, which puts the zone in state and
 * shows one shared sheet. Inside it ZoneForm picks the create or the update mutation and gives the
 * dialog a single save function. Deleting goes past the sheet, through useRemove. On a hosted
 * screen the add control is a row above the list and not a button in the head.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Button} from '@/components/Button/Button'
import {AddRow} from '@/components/controls/AddRow'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {MirvakSheet} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {ShortList} from '@/components/shop/seller-list/ShortList'
import {useRemove} from '@/components/shop/seller-list/useRemove'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen, useIsHosted} from '@/components/studio/StudioScreen/StudioScreen'
import * as Toast from '@/components/Toast'
import {useTheme} from '@/components/theme'
import type {NewZone, ShippingZone} from '@/lib/orders/api/shipping'
import {
  useDeleteShippingZoneMutation,
  useShippingZonesQuery,
  useSureCreateShippingZoneMutation,
  useUpdateShippingZoneMutation,
} from '@/state/orders/queries/shipping'
import {ZoneCard} from './ZoneCard'
import {ZoneFormDialog} from './ZoneFormDialog'

interface Form {
  /**
   * Undefined for a new zone; otherwise the zone as it was when its card was pressed, which later
   * answers of the query do not replace.
   */
  edited?: ShippingZone
  /**
   * Counts the openings and is the key of ZoneForm. Opening a zone, closing the sheet and opening
   * it again goes from 1 to 2, so React mounts a fresh form with fresh state.
   */
  form: number
}

/** What sending costs, and where. */
export function ShippingZonesScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const isHosted = useIsHosted()
  const query = useShippingZonesQuery()
  const [isOpen, setOpen] = useState(false)
  const [{edited, form}, setForm] = useState<Form>({form: 0})
  const remove = useRemove(useDeleteShippingZoneMutation().mutateAsync)

  // The buttons call open() inside a function, since a press event passed straight on would land
  // in zone. Closing sets only isOpen; edited stays until the next opening overwrites it.
  const open = (zone?: ShippingZone) => {
    setForm({edited: zone, form: form + 1})
    setOpen(true)
  }
  const askToRemove = ({id, zoneName}: ShippingZone) => {
    // An empty name is caught here as well as a missing one, so the message does not begin with a
    // gap.
    const name = zoneName || t`Without a name`
    remove(id, {
      title: t`Delete this delivery zone?`,
      message: t`${name} no longer counts when somebody buys from you.`,
      done: t`The zone is deleted`,
      failed: t`The zone could not be deleted.`,
    })
  }
  const label = t`Add a delivery zone`

  // Both add controls carry the same testID, which works because isHosted lets only one of them be
  // drawn. The button in the head also waits for query.data, so it is not there during the first
  // load.
  return (
    <StudioScreen testID="shippingZones">
      <StudioHead
        title={t`Delivery`}
        buttons={
          !isHosted &&
          query.data && (
            <Button
              testID="addZone"
              label={label}
              accessibilityHint={t`Opens an empty form`}
              hitSlop={8}
              style={{padding: 6}}
              onPress={() => open()}
            >
              <Plus size="lg" fill={atoms.text.color} />
            </Button>
          )
        }
      />
      <ShortList
        query={query}
        failure={t`Your delivery zones could not be loaded.`}
        top={isHosted && <AddRow testID="addZone" label={label} onPress={() => open()} />}
        empty={
          <Empty
            icon={Car}
            sentence={t`Where do you send to, and for how much? Buyers see it before they pay.`}
            action={{label, onPress: () => open(), primary: true}}
            page
          />
        }
      >
        {zone => (
          <ZoneCard zone={zone} onEdit={() => open(zone)} onDelete={() => askToRemove(zone)} />
        )}
      </ShortList>
      <MirvakSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        label={t`Delivery`}
        testID="zoneSheet"
      >
        <ZoneForm key={form} zone={edited} onDone={() => setOpen(false)} />
      </MirvakSheet>
    </StudioScreen>
  )
}

/** A new one for each time that the sheet opens. */
function ZoneForm({zone, onDone}: {zone?: ShippingZone; onDone: () => void}) {
  const {t} = useLingui()
  const create = useSureCreateShippingZoneMutation()
  const update = useUpdateShippingZoneMutation()
  // Failures are not caught here: a rejected mutation skips the toast and goes on to the dialog,
  // which runs this function through its own send.
  const save = async (input: NewZone) => {
    if (zone) await update.mutateAsync({id: zone.id, ...input})
    else await create.mutateAsync(input)
    Toast.show(zone ? t`The zone is saved` : t`The zone is added`, {type: 'success'})
  }
  return <ZoneFormDialog zone={zone} onSave={save} onDone={onDone} />
}
