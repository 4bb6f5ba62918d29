import type {ReactNode} from 'react'
import {useState} from 'react'
import {type ActionSlots, GUESTS, type SentenceAction, type SlotName} from '@/lib/actions/action'
import {switchWant} from '@/state/actions/sentence/switch'
import {editSlot, setSlots} from '@/state/home/explore/action'
import {StepSurface} from '../sentence/step'
import {ActionCalendar} from './ActionCalendar'
import {GuestsPicker} from './GuestsPicker'
import {DoWhatPicker, SpanPicker, TownPicker, WantPicker, WhatPicker, WhenPicker} from './lists'
import {PlacesPicker} from './PlacesPicker'

type ValueOf<Name extends SlotName> = NonNullable<ActionSlots[Name]>['value']

/** Puts what was picked into the sentence, and closes the picker. */
const picker =
  <Name extends SlotName>(name: Name) =>
  (value: ValueOf<Name>) => {
    setSlots({[name]: {value, weak: false}})
    editSlot(null)
  }

/** What opens under a sentence for the word that was tapped. */
export function Picker({action}: {action: SentenceAction}): ReactNode {
  const {key, slots, editing} = action
  switch (editing) {
    case 'want':
      return <WantPicker action={action} onPick={switchWant} />
    case 'at':
      return <WhenPicker value={slots.at?.value} onPick={picker('at')} />
    case 'what':
      if (key === 'eat') return <WhatPicker value={slots.what?.value} onPick={picker('what')} />
      return (
        <DoWhatPicker
          value={slots.what?.value}
          onPick={picker('what')}
          onRide={() => switchWant({verb: 'ride'})}
        />
      )
    case 'span':
      return <SpanPicker actionKey={key} value={slots.span?.value} onPick={picker('span')} />
    case 'guests':
      return (
        <GuestsPicker
          value={slots.guests?.value ?? GUESTS}
          onPick={value => setSlots({guests: {value, weak: false}})}
        />
      )
    case 'nights':
      return <NightsPicker value={slots.nights?.value} />
    case 'where':
    case 'from':
      if (key !== 'do' && key !== 'topic') {
        return (
          <PlacesPicker
            key={editing}
            verb={key}
            value={slots[editing]?.value}
            onPick={place => picker(editing)(place)}
          />
        )
      }
      return (
        <TownPicker
          world={key === 'topic'}
          value={slots[editing]?.value}
          onPick={place => picker(editing)(place)}
        />
      )
    default:
      return null
  }
}

/** Until the day of leaving is chosen, too, the sentence keeps the nights that it has. */
function NightsPicker({value}: {value?: ValueOf<'nights'>}) {
  const [from, setFrom] = useState<string>()
  const span = from ? {from} : value
  return (
    <StepSurface cardStyle={{padding: 16}} pageStyle={{paddingHorizontal: 16, paddingVertical: 8}}>
      <ActionCalendar
        {...span}
        onPick={(first, to) => (to ? picker('nights')({from: first, to}) : setFrom(first))}
      />
    </StepSurface>
  )
}
