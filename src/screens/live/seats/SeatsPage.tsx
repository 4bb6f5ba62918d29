import {useLingui} from '@lingui/react/macro'
import {
  SheetButton,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import {type LiveSeats, mayDeal, mayDealAnytime, type SeatPlace} from '@/lib/games/live-table/seats'

interface Props {
  seats: LiveSeats
  onPick: (place: SeatPlace) => void
  onClose: () => void
}

/** What the deal is called: some tables are dealt by their host, others begin by themselves. */
function useDealLabel(seats: LiveSeats) {
  const {t} = useLingui()
  const {phase} = seats
  const labels = mayDealAnytime(seats)
    ? {waiting: t`Start the game`, playing: t`Start again`, over: t`Play again`}
    : {
        waiting: t`Deal the cards`,
        playing: t`A game is being played`,
        over: t`Deal the cards again`,
      }
  return labels[phase]
}

export function SeatsPage({seats, onPick, onClose}: Props) {
  const {t} = useLingui()
  const label = useDealLabel(seats)
  const {places, phase, nextGame} = seats
  const deal = () => {
    seats.deal()
    onClose()
  }
  return (
    <SheetScroll
      foot={
        <SheetButton
          tone="strong"
          testID="liveSeatsDeal"
          label={label}
          disabled={!mayDeal(seats)}
          onPress={deal}
        />
      }
    >
      <SheetHead title={t`Seats at the table`} />
      <SheetNoteText>
        {nextGame && phase === 'playing'
          ? t`Whoever gets a place now will play from the next game.`
          : t`The house plays for every place that nobody holds.`}
      </SheetNoteText>
      <SheetGroup>
        {places.map(place => (
          <SheetRow
            key={place.seat}
            testID={`seat-${place.seat}`}
            label={place.name}
            value={place.yours ? t`You` : (place.holder ?? t`The house`)}
            chevron={!place.yours}
            disabled={place.yours}
            onPress={() => onPick(place)}
          />
        ))}
      </SheetGroup>
    </SheetScroll>
  )
}
