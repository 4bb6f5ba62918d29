import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useHaptics} from '@/components/controls/useHaptics'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetField, SheetGroup, SheetRow, useSheetInk} from '@/components/MirvakSheet'
import {GUESTS_MAX, NAME_MAX, ROOMS_MAX, type RoomLine} from '@/lib/business/draft/draft'
import {newRoomLine} from '@/lib/business/draft/rooms'
import {Ask} from '../Ask'
import {CountRow} from '../pieces/CountRow'
import {LoadFailed} from '../pieces/LoadFailed'
import {PriceNote} from '../pieces/PriceNote'
import {PriceRow} from '../pieces/PriceRow'
import {StepLoader} from '../pieces/StepLoader'
import {useCurrency} from '../useCurrency'

interface Props {
  rooms: RoomLine[]
  country: string | null
  loading: boolean
  failed?: boolean
  onRetry: () => void
  onChange: (rooms: RoomLine[]) => void
}

export function RoomsStep({rooms, country, loading, failed = false, onRetry, onChange}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const currency = useCurrency(country)
  return (
    <Ask
      question={t`Which rooms do you have?`}
      note={t`One card for each kind of room, with what you want to get per night.`}
    >
      {loading ? (
        <StepLoader />
      ) : (
        <>
          {failed && !rooms.length && (
            <LoadFailed words={t`The rooms could not be loaded.`} onRetry={onRetry} />
          )}
          {rooms.map((room, at) => (
            <RoomCard
              key={room.key}
              room={room}
              currency={currency}
              onChange={changes => onChange(rooms.with(at, {...room, ...changes}))}
              onRemove={rooms.length > 1 ? () => onChange(rooms.toSpliced(at, 1)) : undefined}
            />
          ))}
          <SheetGroup>
            <SheetRow
              testID="wizardAddRoom"
              icon={Plus}
              label={t`Add a kind of room`}
              chevron={false}
              onPress={() => {
                haptic('Light')
                onChange([...rooms, newRoomLine(rooms, t`Double room`)])
              }}
            />
          </SheetGroup>
          {rooms.some(({take}) => !take) && (
            <PriceNote words={t`Each kind of room needs a price per night.`} />
          )}
        </>
      )}
    </Ask>
  )
}

interface CardProps {
  room: RoomLine
  currency: string
  onChange: (changes: Partial<RoomLine>) => void
  onRemove?: () => void
}

function RoomCard({room, currency, onChange, onRemove}: CardProps) {
  const {t} = useLingui()
  const {rule, mark} = useSheetInk()
  const {atEnd} = useReading()
  const name = room.title.trim() || t`this kind of room`
  return (
    <View testID={`wizardRoom-${room.key}`} style={[styles.card, {borderTopColor: rule}]}>
      <SheetField
        testID={`wizardRoomName-${room.key}`}
        label={t`Kind of room`}
        placeholder={t`Double room`}
        hint={t`What guests read`}
        autoCapitalize="sentences"
        maxLength={NAME_MAX}
        value={room.title}
        onChangeText={title => onChange({title})}
      />
      {onRemove && (
        <Pressable
          role="button"
          accessibilityLabel={t`Remove ${name}`}
          hitSlop={10}
          onPress={onRemove}
          style={({pressed}) => [styles.remove, atEnd(SHEET.SIDE), pressed && {opacity: 0.5}]}
        >
          <Trash size="md" fill={mark} />
        </Pressable>
      )}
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
        testID={`wizardRoomPrice-${room.key}`}
        label={t`A night`}
        value={room.take}
        currency={currency}
        onChange={take => onChange({take})}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: {paddingVertical: 10, borderTopWidth: StyleSheet.hairlineWidth},
  // Beside the field's label.
  remove: {position: 'absolute', top: 18},
})
