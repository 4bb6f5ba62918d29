/*
 * Shows the sheet with the list of rooms and, where `canSwitch` holds, the list of stores below
 * it. Both lists get `onClose` as their `onDone` and call it before they navigate or switch the
 * store, so closing is asked for first.
 */
import {useLingui} from '@lingui/react/macro'
import {MirvakSheet, SheetHead, SheetScroll, SheetSectionTitle} from '@/components/MirvakSheet'
import {useStudioStores} from '@/state/studio/rooms/stores'
import {RoomSwitcher, StoreSwitcherList} from './switchers'

interface Props {
  open: boolean
  onClose: () => void
}

/** Behind a hub's title: the other rooms, and the stores of whoever works in several. */
export function HubSheet({open, onClose}: Props) {
  const {t} = useLingui()
  // Guards the section title together with its list, so no heading is left without rows.
  const {canSwitch} = useStudioStores()
  return (
    <MirvakSheet testID="hubSheet" open={open} onClose={onClose} label={t`Your business`}>
      <SheetScroll fit>
        <SheetHead title={t`Your business`} />
        <RoomSwitcher onDone={onClose} />
        {canSwitch && (
          <>
            <SheetSectionTitle title={t`Your shops`} />
            <StoreSwitcherList onDone={onClose} />
          </>
        )}
      </SheetScroll>
    </MirvakSheet>
  )
}
