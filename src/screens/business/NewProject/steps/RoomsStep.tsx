import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {SHEET, SheetGroup, SheetRow, useSheetInk} from '@/components/MirvakSheet'
import type {RoomLine} from '@/lib/business/draft/draft'
import {newRoomLine} from '@/lib/business/draft/rooms'
import {useCurrency} from '@/state/business/useCurrency'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'
import {Ask} from '../Ask'
import {LoadFailed} from '../pieces/LoadFailed'
import {PriceNote} from '../pieces/PriceNote'
import {RoomFields} from '../pieces/RoomFields'
import {StepLoader} from '../pieces/StepLoader'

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
  const noteTap = useCatchesTapOnLeaving()
  return (
    <View testID={`wizardRoom-${room.key}`} style={[styles.card, {borderTopColor: rule}]}>
      <RoomFields
        room={room}
        currency={currency}
        nameTestID={`wizardRoomName-${room.key}`}
        priceTestID={`wizardRoomPrice-${room.key}`}
        onChange={onChange}
      >
        {onRemove && (
          <Pressable
            role="button"
            accessibilityLabel={t`Remove ${name}`}
            hitSlop={10}
            onPressIn={noteTap}
            onPress={onRemove}
            style={({pressed}) => [styles.remove, atEnd(SHEET.SIDE), pressed && {opacity: 0.5}]}
          >
            <Trash size="md" fill={mark} />
          </Pressable>
        )}
      </RoomFields>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {paddingVertical: 10, borderTopWidth: StyleSheet.hairlineWidth},
  // Beside the field's label.
  remove: {position: 'absolute', top: 18},
})
