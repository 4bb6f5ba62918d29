import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Error as LoadError} from '@/components/List/Error'
import {callOf} from '@/components/live/Speaker'
import {
  SHEET,
  SheetButton,
  SheetGroup,
  SheetHead,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {cleanError} from '@/lib/errors/texts'
import type {SeatPlace} from '@/lib/games/live-table/seats'
import {isOnStage, type LiveGuest} from '@/lib/live/api/streaming/guests'
import {useStreamGuestsQuery} from '@/state/live/queries/guests'
import {useProfileQuery} from '@/state/people/queries/profile/query'

interface Props {
  place: SeatPlace
  streamId: string
  onGive: (did: string) => void
  onInvite: () => void
}

/** Who can have a place: those who talk along, and those who want to. */
export function PickPage({place, streamId, onGive, onInvite}: Props) {
  const {t} = useLingui()
  const {data: guests, error, isFetching, refetch} = useStreamGuestsQuery(streamId)
  const asking = guests?.filter(({status}) => status === 'requested') ?? []
  const people = [...(guests?.filter(isOnStage) ?? []), ...asking]
  return (
    <SheetScroll
      foot={<SheetButton testID="seatInvite" label={t`Invite people`} onPress={onInvite} />}
    >
      <SheetHead title={place.name} />
      {!guests &&
        (error && !isFetching ? (
          <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
        ) : (
          <View style={{paddingHorizontal: SHEET.SIDE}}>
            <Loading rows={3} leading="face" />
          </View>
        ))}
      {guests && !people.length && (
        <Empty sentence={t`Viewers who raise their hand can sit down here.`} />
      )}
      <SheetGroup>
        {people.map(guest => (
          <Person key={guest.guestDid} guest={guest} onGive={onGive} />
        ))}
      </SheetGroup>
    </SheetScroll>
  )
}

function Person({guest, onGive}: {guest: LiveGuest; onGive: Props['onGive']}) {
  const {t} = useLingui()
  const {data} = useProfileQuery({did: guest.guestDid})
  const name = callOf(data)
  return (
    <SheetRow
      testID={`pick-${guest.guestDid}`}
      avatar={{uri: data?.avatar, name}}
      label={name}
      note={isOnStage(guest) ? undefined : t`Has raised their hand`}
      chevron={false}
      onPress={() => onGive(guest.guestDid)}
    />
  )
}
