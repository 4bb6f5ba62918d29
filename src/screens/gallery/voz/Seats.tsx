/*
 * Lays faces, pills and speech round the zone of a board, under choices of sides, screen, names
 * and state of play. Each render makes a match from the choices, then a stage from its seats, then
 * the faces and the speech in the order of those seats. Nothing here plays: the match changes only
 * through the choices, and the sheet of the pill merely opens and closes.
 */
import {type ReactNode, useState} from 'react'
import {ScrollView, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {AtyarPill} from '@/components/voz/pills/AtyarPill'
import {RedoufPill} from '@/components/voz/pills/RedoufPill'
import {RedoufSheet} from '@/components/voz/pills/RedoufSheet'
import {SeatLayer} from '@/components/voz/seats/SeatLayer'
import {newSigGame} from '@/lib/voz/engine/engine'
import type {SigState, Team} from '@/lib/voz/engine/types'
import {MELHFA, S} from '@/lib/voz/look/look'
import {makeStage} from '@/lib/voz/stage/stage'
import {SAY} from '@/lib/voz/words/say'
import {Choice} from './Choice'

/**
 * Seats of the near and the far team. The largest pair makes 4 + 4 = 8 seats, so each list in
 * `NAMES` needs eight entries.
 */
const SIDES: [number, number][] = [
  [1, 1],
  [2, 2],
  [3, 1],
  [4, 4],
]
const SIZES = [
  {w: 844, h: 390},
  {w: 640, h: 360},
]
const NAMES = {
  short: ['Ely', 'Mo', 'Lalla', 'Ba', 'Aby', 'Toutou', 'Zed', 'Oum'],
  long: [
    'Abdallahi Mohamed',
    'Mohamedelmokhtar',
    'Fatimetou Mint Sidi',
    'Cheikh Sidi El Mokhtar K',
    'Khadijetou Bint Ahmed',
    'Mohamed Lemine',
    'Aminetou',
    'Sidi Mohamed Ould Bowba',
  ],
  arabic: [
    'محمد',
    'السالكة',
    'خديجتو بنت أحمد',
    'سيدي محمد',
    'لالة',
    'عبد الرحمن ولد سيدي',
    'توتو',
    'هندو',
  ],
}
const INSETS = {top: 0, bottom: 0, left: 0, right: 0}

/** A match with all that can stand at a face: pieces in play, taken ones, a redouf, a turn. */
function matchOf([near, far]: [number, number], isNew: boolean): SigState {
  // Near seats come first, so the first far seat has the index `near`: for [3, 1] the seats 0 to 2
  // are near and seat 3 is far. Both returns below give the turn to that seat.
  const seats = ([0, 1] as Team[]).flatMap(team =>
    Array.from({length: team ? far : near}, () => ({team, house: team === 1})),
  )
  const game = newSigGame({rules: {edition: 2}, seats, seed: 7})
  if (isNew) return {...game, turn: near}
  // Deals pieces out in turn among the seats of their team. For [2, 2] and k = 7, team 0 gives
  // seat 7 % 2 = 1 and team 1 gives seat 2 + 1 = 3.
  const owner = (team: Team, k: number) => (team ? near + (k % far) : k % near)
  const pieces = game.pieces.map(piece => {
    const k = piece.id % 12
    // The first seven pieces of each team stay as they were dealt; of the others, k = 7 is taken,
    // at -1, and 8 to 11 go to 22 to 25. Against a single near seat the far team keeps 10 and 11
    // at home as well.
    if (k < 7 || (near === 1 && piece.team === 1 && k > 9)) return piece
    return {...piece, locked: false, at: k === 7 ? -1 : 14 + k, owners: [owner(piece.team, k)]}
  })
  // Names seats 0 and 1, which are partners only when the near side has more than one seat.
  const redouf = near > 1 ? [{by: 0, for: 1, after: 0}] : []
  return {...game, pieces, redouf, turn: near}
}

/** The faces round the board, whoever sits there. */
export function Seats() {
  const {rtl} = useReading()
  const [sides, setSides] = useState(0)
  const [size, setSize] = useState(0)
  const [names, setNames] = useState<keyof typeof NAMES>('short')
  // Counts the presses and is the id of what is said, so the same words come with a new id each
  // time. While it is 0, no cries are passed at all.
  const [cries, setCries] = useState(0)
  const [isNew, setNew] = useState(false)
  const [isOpen, setOpen] = useState(false)
  const state = matchOf(SIDES[sides], isNew)
  const {w, h} = SIZES[size]
  const stage = makeStage(w, h, 12, state.seats, INSETS, undefined, 'sand', rtl)
  // The position is the seat number. The candidates for the sheet are numbered before they are
  // sliced, so they keep their real seats, 1 to 3, or fewer at a small table.
  const faces = state.seats.map((_, seat) => ({
    name: NAMES[names][seat],
    colour: MELHFA[seat][0],
  }))
  const said = state.seats.map((_, seat) => ({
    id: cries,
    text: seat % 2 ? 'بارك الله فيك' : SAY.hmar,
  }))
  // Serves both closing and declaring, as a declaration has no effect on this match.
  const declared = () => setOpen(false)
  return (
    <>
      <Choice options={SIDES.map(pair => pair.join(' : '))} chosen={sides} onPick={setSides} />
      <Choice options={SIZES.map(({w, h}) => `${w} × ${h}`)} chosen={size} onPick={setSize} />
      <Choice
        options={Object.keys(NAMES)}
        chosen={Object.keys(NAMES).indexOf(names)}
        onPick={at => setNames(Object.keys(NAMES)[at] as keyof typeof NAMES)}
      />
      <Choice options={['under way', 'new']} chosen={Number(isNew)} onPick={at => setNew(at > 0)} />
      <Choice options={['say']} chosen={cries ? 0 : -1} onPick={() => setCries(now => now + 1)} />
      <Box w={w} h={h}>
        <View
          style={{
            position: 'absolute',
            left: stage.zone.x,
            top: stage.zone.y,
            width: stage.zone.w,
            height: stage.zone.h,
            borderWidth: 1,
            borderColor: S.glassLine,
          }}
        />
        <SeatLayer
          stage={stage}
          state={state}
          plan={undefined}
          faces={faces}
          isMine={seat => seat === 0}
          cries={cries ? said : undefined}
        />
        <RedoufPill visible stage={stage} onPress={() => setOpen(true)} />
        <AtyarPill stage={stage} onPress={() => {}} />
      </Box>
      <RedoufSheet
        open={isOpen}
        onClose={declared}
        onDeclare={declared}
        candidates={faces.map(({name, colour}, seat) => ({seat, name, colour})).slice(1, 4)}
      />
    </>
  )
}

/**
 * Scrolls sideways because a screen of 844 can be wider than the page. The direction is fixed as
 * the stage gives positions from the left and has been told of `rtl` already.
 */
const Box = ({w, h, children}: {w: number; h: number; children: ReactNode}) => (
  <ScrollView horizontal>
    <View
      testID="vozSeats"
      style={{width: w, height: h, direction: 'ltr', backgroundColor: S.sand, overflow: 'hidden'}}
    >
      {children}
    </View>
  </ScrollView>
)
