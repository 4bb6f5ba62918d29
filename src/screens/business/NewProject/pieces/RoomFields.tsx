import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {SheetField} from '@/components/MirvakSheet'
import {GUESTS_MAX, NAME_MAX, ROOMS_MAX} from '@/lib/business/limits'
import {CountRow} from './CountRow'
import {PriceRow} from './PriceRow'

interface Room {
  title: string
  guests: number
  rooms: number
  /** What its host gets for a night. */
  take: number
}

interface Props {
  room: Room
  currency: string
  nameTestID: string
  priceTestID: string
  onChange: (changes: Partial<Room>) => void
  /** Stands after the name. */
  children?: ReactNode
}

/** What is asked about each kind of room. */
export function RoomFields({room, currency, nameTestID, priceTestID, onChange, children}: Props) {
  const {t} = useLingui()
  return (
    <>
      <SheetField
        testID={nameTestID}
        label={t`Kind of room`}
        placeholder={t`Double room`}
        hint={t`What guests read`}
        autoCapitalize="sentences"
        maxLength={NAME_MAX}
        value={room.title}
        onChangeText={title => onChange({title})}
      />
      {children}
      <CountRow
        label={t`Guests in each`}
        value={room.guests}
        most={GUESTS_MAX}
        onChange={guests => onChange({guests})}
      />
      <CountRow
        label={t`Rooms of this kind`}
        value={room.rooms}
        most={ROOMS_MAX}
        onChange={rooms => onChange({rooms})}
      />
      <PriceRow
        testID={priceTestID}
        label={t`A night`}
        value={room.take}
        currency={currency}
        onChange={take => onChange({take})}
      />
    </>
  )
}
