import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import * as Toast from '@/components/Toast'
import type {FoodSettings} from '@/lib/food/api/settings'
import {useSaveFoodSettingsMutation} from '@/state/food/queries/settings'

type Flag = {
  [Field in keyof FoodSettings]-?: FoodSettings[Field] extends boolean ? Field : never
}[keyof FoodSettings]

interface Props {
  settings: FoodSettings
  field: Flag
  label: string
  description?: string
}

/** One of the kitchen's settings that is on or off, and saved at once. */
export function SettingSwitch({settings, field, label, description}: Props) {
  const {mutateAsync, variables, isPending} = useSaveFoodSettingsMutation()
  return (
    <SwitchRow
      name={`food-${field}`}
      label={label}
      description={description}
      value={(isPending ? variables[field] : undefined) ?? settings[field]}
      onChange={value =>
        void mutateAsync({[field]: value}).catch((error: unknown) => Toast.showError(error))
      }
    />
  )
}
