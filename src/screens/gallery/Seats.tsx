/*
 * Opens the seats sheet for three sample tables, with seats that can be given away locally. The
 * button's index picks the table, the places are worked out from its game, and give writes into
 * state that is laid over them in the next render. Nothing is sent by this code, and dealing does
 * nothing.
 */
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import {SeatsSheet} from '@/screens/live/seats/SeatsSheet'
import {useSession} from '@/state/session'
import {Line, useSay} from './pieces'

/**
 * The entries of open belong to those of TABLES by index, so a new table needs a label at the same
 * position in both languages.
 */
const en = {
  names: ['Near the door', 'On the right', 'Across', 'On the left'],
  held: 'Held for somebody',
  open: ['Four places, before the deal', 'Four places, in a game', 'A guest’s place, in a game'],
}
const ar: typeof en = {
  names: ['قرب الباب', 'على اليمين', 'في المقابل', 'على اليسار'],
  held: 'محجوز',
  open: ['أربعة أماكن قبل التوزيع', 'أربعة أماكن أثناء اللعب', 'مكان الضيف أثناء اللعب'],
}

/** Sorts of tables: how many places there are, and when they can be dealt. */
const TABLES: Pick<LiveSeats, 'game' | 'phase' | 'nextGame' | 'anytime'>[] = [
  {game: 'mariass', phase: 'waiting'},
  {game: 'mariass', phase: 'playing'},
  {game: 'ronda', phase: 'playing', nextGame: false, anytime: true},
]

export function Seats() {
  const {names, held, open} = useSay()(en, ar)
  const {currentAccount} = useSession()
  // Closing changes isOpen alone, so the sheet keeps its table while it goes away.
  const [shown, setShown] = useState({table: 0, isOpen: false})
  // Holders by seat number, not by table: a seat given at one table is also taken at the others.
  const [given, setGiven] = useState<Record<number, string>>({})
  const table = TABLES[shown.table]
  // Ronda gets the first 2 names and other games all 4, so seat 2, the held one, is never part of
  // a ronda table. A given holder goes before the held text, and a seat with neither is null,
  // which means free.
  const places = names.slice(0, table.game === 'ronda' ? 2 : 4).map((name, seat) => ({
    seat,
    name,
    yours: seat === 0,
    holder: given[seat] ?? (seat === 2 ? held : null),
  }))
  const give = (seat: number, did: string) => setGiven(now => ({...now, [seat]: did}))
  return (
    <Line>
      {open.map((label, index) => (
        <Button
          key={label}
          label={label}
          color="secondary"
          size="small"
          onPress={() => setShown({table: index, isOpen: true})}
        >
          <ButtonText>{label}</ButtonText>
        </Button>
      ))}
      <SeatsSheet
        open={shown.isOpen}
        seats={{...table, places, give, deal() {}}}
        session={{streamId: 'stream-khadija', roomId: 'room-stream-khadija'}}
        hostDid={currentAccount?.did}
        onClose={() => setShown(now => ({...now, isOpen: false}))}
      />
    </Line>
  )
}
