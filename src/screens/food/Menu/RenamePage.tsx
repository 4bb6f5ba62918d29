import {useLingui} from '@lingui/react/macro'
import {SheetEditor, SheetField} from '@/components/MirvakSheet'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import type {FoodMenu} from '@/lib/food/api/records'
import {LONGEST_SECTION_NAME} from '@/lib/food/limits'
import {useUpdateFoodMenuMutation} from '@/state/food/queries/menu'
import {useOpenState} from '@/state/kept-forms'

export interface FormProps {
  onDone: () => void
}

export function RenamePage({menu, onDone}: FormProps & {menu: FoodMenu}) {
  const {t} = useLingui()
  const {mutateAsync} = useUpdateFoodMenuMutation()
  const {isBusy, error, send} = useSending()
  const [typed, setTyped] = useOpenState(`menu ${menu.id}`, menu.name)
  const name = typed.trim()
  const isDirty = name !== '' && name !== menu.name
  return (
    <SheetEditor
      title={t`Rename the menu`}
      dirty={isDirty}
      waits
      saving={isBusy}
      error={error}
      onSave={() => send(() => mutateAsync({menuId: menu.id, name}), onDone)}
      testID="saveMenuName"
    >
      <SheetField
        testID="menuName"
        label={t`Name`}
        value={typed}
        onChangeText={setTyped}
        maxLength={LONGEST_SECTION_NAME}
        returnKeyType="done"
      />
    </SheetEditor>
  )
}
