/*
 * Lists what can be opened or set from the table: two rows that hand over to the caller, and two
 * switches. The switches hold no state of their own. They show what `useTableSettings` returns and
 * pass a change to `setSettings` under their own key.
 */
import {useLingui} from '@lingui/react/macro'
import {
  MirvakSheet,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
  SheetSwitchRow,
} from '@/components/MirvakSheet'
import {setSettings, useTableSettings} from '@/state/ronda/settings'

interface Props {
  open: boolean
  /**
   * Neither row calls `onClose`; the caller decides what becomes of the menu when another sheet is
   * asked for.
   */
  onScores: () => void
  onRules: () => void
  onClose: () => void
}

/** What the table offers beside its cards. */
export function TableMenu({open, onScores, onRules, onClose}: Props) {
  const {t} = useLingui()
  const {sound, hints} = useTableSettings()
  return (
    <MirvakSheet open={open} tone="dusk" label={t`Table`} testID="rondaTableMenu" onClose={onClose}>
      <SheetScroll fit head={<SheetHead title={t`Table`} />}>
        <SheetGroup>
          <SheetRow testID="rondaMenuScores" label={t`Scores`} onPress={onScores} />
          <SheetRow testID="rondaMenuRules" label={t`How to play`} onPress={onRules} />
        </SheetGroup>
        <SheetGroup>
          <SheetSwitchRow
            label={t`Sounds`}
            value={sound}
            onChange={value => setSettings({sound: value})}
          />
          <SheetSwitchRow
            label={t`Show what a card takes`}
            value={hints}
            onChange={value => setSettings({hints: value})}
          />
        </SheetGroup>
      </SheetScroll>
    </MirvakSheet>
  )
}
