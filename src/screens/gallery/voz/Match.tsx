/*
 * Offers three numbered matches and plays the chosen one on a board of fixed size. The number
 * seeds both the game and the random source, which the driver turns into state and a feed for the
 * board. The board sends acts back to the driver and says when it has finished showing a step.
 */
import {useState} from 'react'
import {ScrollView, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Board} from '@/components/voz/board/Board'
import {useLiveStage} from '@/components/voz/stage/useStage'
import {rng} from '@/lib/games/random'
import {newSigGame} from '@/lib/voz/engine/engine'
import {MELHFA} from '@/lib/voz/look/look'
import {FIRST_ROOM} from '@/lib/voz/look/room'
import {tenseOf} from '@/lib/voz/look/tension'
import {useSigDriver} from '@/state/voz/driver/useSigDriver'
import {Choice} from './Choice'

const SIZE = {width: 844, height: 390}
const INSETS = {top: 0, bottom: 0, left: 0, right: 0}
const NUMBERS = [1, 7, 493548]
const WORLD = {world: 'khaima', room: FIRST_ROOM} as const

/** A match that is opened by its number: the same one falls and plays alike in every window. */
export function Match() {
  // An index into `NUMBERS`, undefined before the first choice. Since 0 is a real index, the check
  // below is against undefined and not for truth.
  const [at, setAt] = useState<number>()
  return (
    <>
      <Choice options={NUMBERS.map(number => `Match ${number}`)} chosen={at ?? -1} onPick={setAt} />
      {at !== undefined && <Numbered key={at} number={NUMBERS[at]} />}
    </>
  )
}

/**
 * Mounted with the index as its key, so another number starts a fresh game; the states below would
 * otherwise keep their first values.
 */
function Numbered({number}: {number: number}) {
  const {rtl} = useReading()
  const [initial] = useState(() => newSigGame({seed: number, rules: {openStart: true}, first: 0}))
  // Kept in state so that one sequence runs on through all renders; made in the body, it would
  // begin again each time.
  const [random] = useState(() => rng(number))
  // Raised by each step of the driver and lowered when the board has settled. The driver gets it
  // back as input, so losing `onSettled` would leave it raised for good.
  const [isShowing, setShowing] = useState(false)
  const {state, feed, act} = useSigDriver({
    initial,
    random,
    level: 0,
    autoThrow: false,
    autoMove: false,
    ready: true,
    isShowing,
    onStep: () => setShowing(true),
  })
  const stage = useLiveStage(12, state.seats, SIZE, false, 'sand', INSETS, rtl)
  // The stage can be missing, and this return has to stay below the hooks, which must run in the
  // same order on every render.
  if (!stage) return null
  return (
    <ScrollView horizontal>
      <View testID="gallery-voz-match" style={{...SIZE, overflow: 'hidden'}}>
        <Board
          stage={stage}
          state={state}
          feed={feed}
          seed={number}
          kinds={['twigs', 'dung']}
          faces={['Amina', 'Lalla'].map((name, seat) => ({name, colour: MELHFA[seat][0]}))}
          isMine={seat => seat === 0}
          world={WORLD}
          tense={tenseOf(state, state.phase === 'over')}
          canAct={state.turn === 0 && state.phase !== 'over'}
          onAct={act}
          onSettled={() => setShowing(false)}
        />
      </View>
    </ScrollView>
  )
}
