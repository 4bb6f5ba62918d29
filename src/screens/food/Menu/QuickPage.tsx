import {useLingui} from '@lingui/react/macro'
import {Fragment, useState} from 'react'
import {createSerial} from '@/base/serial'
import {
  SheetGroup,
  SheetHead,
  SheetScroll,
  SheetSectionTitle,
  SheetSwitchRow,
} from '@/components/MirvakSheet'
import * as Toast from '@/components/Toast'
import type {FoodItem} from '@/lib/food/api/records'
import {useEditDishMutation, useUpdateFoodModifierMutation} from '@/state/food/queries/menu'

/** What ran out of a dish, switched off with one tap. */
export function QuickPage({dish}: {dish: FoodItem}) {
  const {t} = useLingui()
  const editDish = useEditDishMutation()
  const updateModifier = useUpdateFoodModifierMutation()
  return (
    <SheetScroll fit>
      <SheetHead title={dish.title} />
      <SheetGroup>
        <Available
          testID="dishAvailable"
          label={t`Buyers can order it`}
          isOn={dish.available}
          save={available => editDish.mutateAsync({itemId: dish.id, input: {available}})}
        />
      </SheetGroup>
      {dish.modifier_groups.map(group => (
        <Fragment key={group.id}>
          <SheetSectionTitle title={group.name} />
          <SheetGroup>
            {group.modifiers.map(({id, name, available: isOn}) => (
              <Available
                key={id}
                testID={`optionAvailable-${id}`}
                label={name}
                isOn={isOn}
                save={available => updateModifier.mutateAsync({modifierId: id, available})}
              />
            ))}
          </SheetGroup>
        </Fragment>
      ))}
    </SheetScroll>
  )
}

interface Props {
  testID: string
  label: string
  isOn: boolean
  save: (isOn: boolean) => Promise<unknown>
}

/** Answers at once. Of several quick presses the last one holds. */
function Available({testID, label, isOn, save}: Props) {
  const [value, setValue] = useState(isOn)
  const [inTurn] = useState(createSerial)
  const change = (next: boolean) => {
    setValue(next)
    void inTurn('', () => save(next)).catch((error: unknown) => {
      setValue(!next)
      Toast.showError(error)
    })
  }
  return <SheetSwitchRow testID={testID} label={label} value={value} onChange={change} />
}
