/*
 * Shows the list of stores in a sheet whose open state lives outside the component; closing the
 * sheet and finishing in the list both go through the same closeSpineStores.
 */
import {useLingui} from '@lingui/react/macro'
import {MirvakSheet, SheetHead, SheetScroll} from '@/components/MirvakSheet'
import {StoreSwitcherList} from '@/components/studio/tabbed-hub/switchers'
import {closeSpineStores, useSpineStoresOpen} from '@/state/studio/rooms/picker'

/** The stores in which the user can work. */
export function StoresPicker() {
  const {t} = useLingui()
  return (
    <MirvakSheet open={useSpineStoresOpen()} onClose={closeSpineStores} label={t`Your shops`}>
      <SheetScroll fit>
        <SheetHead title={t`Your shops`} />
        <StoreSwitcherList onDone={closeSpineStores} />
      </SheetScroll>
    </MirvakSheet>
  )
}
