/*
 * Lists the user's stores in a sheet and makes the pressed one the active store; whether the sheet
 * is open is kept in shared state, so other code can open it.
 */
import {useLingui} from '@lingui/react/macro'
import {MirvakSheet, SheetGroup, SheetHead, SheetRow, SheetScroll} from '@/components/MirvakSheet'
import {closeSpineStores, useSpineStoresOpen, useStudioStores} from '@/state/shell/rooms/studio'

/** The stores in which the user can work. */
export function StoresPicker() {
  const {t} = useLingui()
  const {options, activeStoreDid, setStoreDid} = useStudioStores()
  // The sheet holds no open state of its own here: closing it goes through closeSpineStores, by
  // onClose or by a row. With no options, it shows its title and no rows.
  return (
    <MirvakSheet open={useSpineStoresOpen()} onClose={closeSpineStores} label={t`Your stores`}>
      <SheetScroll fit>
        <SheetHead title={t`Your stores`} />
        <SheetGroup>
          {options.map(({storeDid, label, subtitle}) => (
            <SheetRow
              key={storeDid}
              label={label}
              value={subtitle}
              checked={storeDid === activeStoreDid}
              onPress={() => {
                // Pressing the store that is already checked sets it again and closes the sheet
                // like any other choice.
                setStoreDid(storeDid)
                closeSpineStores()
              }}
            />
          ))}
        </SheetGroup>
      </SheetScroll>
    </MirvakSheet>
  )
}
