/*
 * Edits the look of one theme: it holds the unsaved changes, shows them in a sample and in the
 * groups, and saves them. The stored settings stay untouched while edits gathers what was changed;
 * shownOf joins the two for display. A save passes its checks in order: half-typed colours, then
 * photos on their way, and only then the request. Edits are also kept outside the component under
 * a key with the theme's id, from which they are read at the next mount.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import * as Layout from '@/components/Layout'
import {Foot} from '@/components/orders/checkout/Foot'
import {usePhotosOnWay} from '@/components/single-image/PhotoTiles'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {SaveBar, useFormColors} from '@/components/web-store/builder/form'
import type {Theme} from '@/lib/web-store/api/themes'
import {forgetForm, readKeptForm, useKeeping} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSaveSettings} from '@/state/web-store/queries/themes'
import {Colors} from './Colors'
import {Header, Links} from './Header'
import {Letters, Shape} from './Letters'
import {Looks} from './Looks'
import {
  afterSave,
  type ColorField,
  type Edits,
  halfTyped,
  isChanged,
  shownOf,
  toSettings,
} from './look-form'
import {Sample} from './Sample'

/** What every group of the form is drawn from. */
export interface GroupProps {
  form: ReturnType<typeof shownOf>
  change: (edits: Edits) => void
}

/**
 * One shared object, so that the value given for "nothing changed" is the same at each drawing.
 */
const UNCHANGED: Edits = {}

export function LookForm({theme}: {theme: Theme}) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const colors = useFormColors()
  const {isBusy, once} = useOnce()
  const saveSettings = useSaveSettings()
  const photos = usePhotosOnWay()
  const about = `look ${theme.id}`
  // The kept edits are read at the first drawing only, so a different theme needs a form that is
  // mounted anew.
  const [edits, setEdits] = useState(() => readKeptForm<Edits>(about, UNCHANGED))
  const [openColor, setOpenColor] = useState<ColorField>()
  const [wrongColor, setWrongColor] = useState<ColorField>()
  const {globalSettings: stored} = theme
  const isDirty = isChanged(stored, edits)
  // Edits that lead back to the stored values do not count as a change, and UNCHANGED is then kept
  // in their place.
  useKeeping(about, UNCHANGED, isDirty ? edits : UNCHANGED)
  const whileSaving = useWhileSaving()
  const words = {message: t`Your changes to this look will be lost.`, stay: t`Stay`}
  useLeave(isDirty, () => forgetForm(about), isBusy ? whileSaving : words)
  // The same at each letter: what has not changed is not drawn anew.
  const change = (changed: Edits) => {
    // Builds on the latest edits and not on those of this drawing, so two changes in quick
    // succession both survive.
    setEdits(now => ({...now, ...changed}))
    setWrongColor(undefined)
  }
  const group: GroupProps = {form: shownOf(stored, edits), change}

  const save = () => {
    const half = halfTyped(edits)
    // Set in either case, so a message from an earlier try goes away once no colour is half typed.
    setWrongColor(half)
    if (half) {
      setOpenColor(half)
      // Its field may be out of sight.
      Toast.show(t`A colour code has three or six digits, such as #0285FE.`, {type: 'error'})
      return
    }
    if (photos.mustWait()) return
    once(async () => {
      try {
        // The edits are applied to the settings that saveSettings hands in, not to the ones this
        // form was drawn from.
        await saveSettings({theme, change: settings => toSettings(settings, edits)})
        // The seller may go on typing during the request. So afterSave gets both the edits of this
        // moment and those that were sent, which are still the ones from the press on Save.
        setEdits(now => afterSave(now, edits))
        playHaptic('Medium')
        Toast.show(t`The look is saved`, {type: 'success'})
      } catch (error) {
        // The edits stay as they are after a failure, so Save can be pressed again.
        Toast.showError(error)
      }
    })
  }
  return (
    <>
      <Layout.KeyboardAwareContent
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_2xl, {paddingBottom: 32}]}
      >
        <Sample form={group.form} name={theme.name} />
        <Looks {...group} />
        <Colors {...group} open={openColor} setOpen={setOpenColor} wrong={wrongColor} />
        <Letters {...group} />
        <Shape {...group} />
        <Header {...group} onBusy={photos.onBusy} />
        <Links {...group} />
      </Layout.KeyboardAwareContent>
      <Foot>
        <SaveBar
          testID="saveLook"
          colors={colors}
          saving={isBusy}
          disabled={!isDirty}
          label={t`Save`}
          savingLabel={t`Saving…`}
          onPress={save}
        />
      </Foot>
    </>
  )
}
