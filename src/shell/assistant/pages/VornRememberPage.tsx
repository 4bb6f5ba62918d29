import {useLingui} from '@lingui/react/macro'
import {useOnce} from '@/base/useOnce'
import {SheetEditor, SheetField, SheetNoteText} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import {textOf} from '@/lib/errors/texts'
import type {PlusPageProps} from '@/shell/bottom-bar/plus/PlusPage'
import {useLeave} from '@/shell/bottom-bar/plus/pieces'
import {rememberFact} from '@/state/assistant/memory'
import {useOpenState} from '@/state/kept-forms'

/** Tells the assistant something that it is to keep in mind. */
export function VornRememberPage({isTop, back}: PlusPageProps) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const leave = useLeave({isTop, back})
  const [name, setName] = useOpenState('to remember: name', '')
  const [value, setValue] = useOpenState('to remember', '')
  const isDirty = !!name.trim() && !!value.trim()

  const save = async () => {
    try {
      await rememberFact(name.trim(), value.trim())
      Toast.show(t`It will remember`, {type: 'success'})
      leave()
    } catch (failure) {
      Toast.showError(failure, textOf(failure, t`This could not be saved.`))
    }
  }
  return (
    <SheetEditor
      title={t`Remember something`}
      testID="vornRememberSave"
      dirty={isDirty}
      unsaved={!!(name.trim() || value.trim())}
      waits
      saving={isBusy}
      onSave={() => isDirty && once(save)}
    >
      <SheetNoteText>{t`The assistant keeps it in mind whenever it answers you or does something for you.`}</SheetNoteText>
      <SheetField
        testID="vornRememberName"
        label={t`What is it about?`}
        placeholder={t`My size`}
        hint={t`A short name for it`}
        value={name}
        onChangeText={setName}
        autoFocus
      />
      <SheetField
        testID="vornRememberValue"
        label={t`What should it know?`}
        placeholder={t`Shoes 42, shirts medium`}
        hint={t`In your own words`}
        value={value}
        onChangeText={setValue}
        multiline
      />
    </SheetEditor>
  )
}
