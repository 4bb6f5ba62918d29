/*
 * Edits one kind of room of a stay, or makes a new one when the route names no service. The room
 * is looked up in the list of all rooms, and the form is mounted only once that list is there,
 * because it takes its starting values just once. The draft is compared with those values to tell
 * whether there is anything to save. Removing is a path of its own: it asks first, then sends the
 * request, and leaves the page only when that succeeded.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useSaved, useWhyNot} from '@/components/business/why-not'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {
  SHEET,
  SheetEditor,
  SheetGroup,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import {PhotoTiles, usePhotosOnWay} from '@/components/single-image/PhotoTiles'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {RoomType, RoomTypeInput} from '@/lib/business/api/projects'
import {MOST_ROOM_PHOTOS} from '@/lib/business/limits'
import {plainTitle} from '@/lib/shop/listings/plain-title'
import {isolated} from '@/lib/strings/text'
import {RoomFields} from '@/screens/business/NewProject/pieces/RoomFields'
import {usePersonCurrency} from '@/state/business/queries/currency'
import {useRemoveRoomType, useRoomTypes, useSaveRoomType} from '@/state/business/queries/manage'
import {useOpenForm} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {PlusHead} from '../bottom-bar/plus/kit'
import type {PlusPageProps} from '../bottom-bar/plus/PlusPage'
import {useLeave, Waiting} from '../bottom-bar/plus/pieces'
import {RoomDaysOff} from './RoomDaysOff'
import {DANGER_TINT} from './remove'

/** One kind of room of a stay, or a new one. */
export function RoomPage({route, isTop, back}: PlusPageProps) {
  const {t} = useLingui()
  const {id, serviceId} = route as Extract<typeof route, {name: 'project-room'}>
  const own = usePersonCurrency()
  const {data: rooms, error, refetch} = useRoomTypes(id)
  const room = rooms?.find(one => one.serviceId === serviceId)
  // Without a list it is loading or has failed; a list that lacks the named room means the room is
  // gone. A route without a serviceId passes through with no room, which the form takes as a new
  // one.
  if (!rooms || (serviceId && !room)) {
    return (
      <SheetScroll>
        <PlusHead title={t`Room`} />
        {rooms ? (
          <SheetNoteText>{t`This kind of room no longer exists.`}</SheetNoteText>
        ) : (
          <Waiting error={error} retry={() => void refetch()} />
        )}
      </SheetScroll>
    )
  }
  // The room's own currency wins, then that of the first room of the stay, then the person's. So a
  // new room in a stay priced in EUR starts in EUR, even when the person's own currency is USD.
  const currency = room?.currency ?? rooms[0]?.currency ?? own
  return (
    <RoomForm key={serviceId} id={id} room={room} currency={currency} isTop={isTop} back={back} />
  )
}

interface FormProps extends Pick<PlusPageProps, 'isTop' | 'back'> {
  id: string
  room?: RoomType
  currency: string
}

/**
 * Compares the written-out text, so order counts: the same photos in another order are a change.
 */
const isSame = (a: RoomTypeInput, b: RoomTypeInput) => JSON.stringify(a) === JSON.stringify(b)

function RoomForm({id, room, currency, isTop, back}: FormProps) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const leave = useLeave({isTop, back})
  const saved = useSaved(leave)
  const {mutateAsync: save} = useSaveRoomType(id)
  // Kept from the first render, so a refetch does not move the point of comparison while somebody
  // types. That is also why the form is keyed by serviceId: another room needs a new mount to get
  // its own values.
  const [before] = useState<RoomTypeInput>(() => ({
    title: room ? plainTitle(room.title) : '',
    guests: room?.guests ?? 2,
    rooms: room?.rooms ?? 1,
    take: room?.take ?? 0,
    currency,
    photos: room?.photos ?? [],
  }))
  // The draft of an existing room goes by its serviceId and that of a new one by the project's id,
  // so a project has one draft for a new room.
  const {form, change} = useOpenForm(`room ${room?.serviceId ?? id}`, before)
  const {onBusy, mustWait} = usePhotosOnWay()
  // Nothing more is asked of a room that is being removed.
  const [isGoing, setGoing] = useState(false)
  // A title of spaces only, or a price of 0 as a new room starts with, keeps dirty false. The form
  // still counts as unsaved then, since that follows isChanged alone.
  const isComplete = !!form.title.trim() && form.take > 0
  const isChanged = !isSame(form, before)
  return (
    <SheetEditor
      title={room ? plainTitle(room.title) : t`New kind of room`}
      testID="roomSave"
      dirty={isComplete && isChanged}
      unsaved={isChanged}
      waits
      saving={isBusy}
      onSave={() => {
        // Stops before once is entered, so nothing is sent while photos are on their way and a
        // later press starts afresh.
        if (mustWait()) return
        const input = {...form, title: form.title.trim()}
        // For a new room serviceId is undefined, which is all that tells the two saves apart.
        once(() => save({serviceId: room?.serviceId, input}).then(saved.ok, saved.fail))
      }}
    >
      <RoomFields
        room={form}
        currency={currency}
        nameTestID="roomName"
        priceTestID="roomPrice"
        onChange={change}
      />
      <View style={{paddingHorizontal: SHEET.SIDE, paddingVertical: 10, gap: 8}}>
        <Text style={[a.text_sm, a.font_semi_bold]}>{t`Photos`}</Text>
        <PhotoTiles
          photos={form.photos}
          most={MOST_ROOM_PHOTOS}
          onChange={next => change(now => ({photos: next(now.photos)}))}
          onBusy={onBusy}
        />
      </View>
      {room && !isGoing && <RoomDaysOff serviceId={room.serviceId} />}
      {room && <RemoveRow id={id} room={room} leave={leave} onGoing={setGoing} />}
    </SheetEditor>
  )
}

interface RemoveProps {
  id: string
  room: RoomType
  leave: () => void
  onGoing: (isGoing: boolean) => void
}

function RemoveRow({id, room, leave, onGoing}: RemoveProps) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const whyNot = useWhyNot()
  const {isBusy, once} = useOnce()
  const {mutateAsync: remove} = useRemoveRoomType(id)
  const ask = async () => {
    const name = isolated(plainTitle(room.title))
    const answer = await showNotice({
      title: t`Remove ${name}?`,
      body: t`Guests won’t be able to book it any more. Its photos and its price will be gone, too.`,
      actions: [
        {key: 'remove', label: t`Remove`, tone: 'strong'},
        {key: 'keep', label: t`Keep it`},
      ],
    })
    // Any answer but the one key ends here, with nothing sent and the page as it was.
    if (answer !== 'remove') return
    // Has to come before the request: it takes the days off from the page while the room still
    // exists. This row stays, as it depends on the room alone.
    onGoing(true)
    try {
      await remove(room.serviceId)
      // Reached only after a successful removal. A failure keeps the page open, brings the days
      // off back and says why.
      leave()
    } catch (error) {
      onGoing(false)
      Toast.showError(error, whyNot(error, t`It was not removed. Please try again.`))
    }
  }
  return (
    <SheetGroup>
      <SheetRow
        testID="roomRemove"
        icon={Trash}
        tint={DANGER_TINT}
        label={t`Remove`}
        hint={t`Asks you once more before it goes`}
        chevron={false}
        disabled={isBusy}
        onPress={() => {
          haptic('Light')
          // The question runs inside once as well, so the row counts as busy from the press until
          // the answer or the request is done.
          once(ask)
        }}
      />
    </SheetGroup>
  )
}
