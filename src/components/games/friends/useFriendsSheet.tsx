import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {GAME_NAME, type GameId} from '@/lib/games/hub'
import {useStartWithFriends} from '@/state/games/start'
import {useBackCloses} from '../hub/kit'
import {PlayWithFriendsSheet} from './PlayWithFriendsSheet'

/** The sheet is on its way out when the game opens. */
const LEAVE_MS = 260

/** Begins a game with friends. The page places `sheet` once, after what scrolls. */
export function useFriendsSheet() {
  const {t} = useLingui()
  const start = useStartWithFriends()
  const [{open, game}, setState] = useState<{open: boolean; game?: GameId}>({open: false})
  const close = () => setState(now => ({...now, open: false}))
  useBackCloses(open, close)
  const sheet = (
    <PlayWithFriendsSheet
      open={open}
      initialGame={game}
      gameName={played => t(GAME_NAME[played])}
      onClose={close}
      onSend={(chosen, people) => {
        close()
        setTimeout(start, LEAVE_MS, chosen, people)
      }}
    />
  )
  return {open: (next?: GameId) => setState({open: true, game: next}), sheet}
}
