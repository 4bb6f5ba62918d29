import {useLingui} from '@lingui/react/macro'
import {IS_GAMES_APP} from '@/env'
import type {GameId} from '@/lib/games/hub'
import {SIG_TABLES} from '@/lib/voz/screen/editions'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useGoOnline} from '@/state/voz/online/useGoOnline'

export interface Friend {
  did: string
  /** The own conversation with them. */
  convoId?: string
}

/** Opens a game with people who are invited to it. Each start asks for a new table. */
export function useStartWithFriends() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const goOnline = useGoOnline()
  return (game: GameId, people: Friend[]) => {
    const at = Date.now()
    if (game === 'sig' && IS_GAMES_APP && SIG_TABLES) {
      void goOnline({create: true, inviteTo: people.map(({did}) => did)})
    } else if (game === 'sig') {
      navigation.push('SigRoom', {create: true, inviteTo: people, at})
    } else if (game === 'mariass') {
      navigation.push('Mariass', {invite: true, inviteTo: people, at})
    } else {
      const title = t`Ronda with friends`
      navigation.push('LiveBroadcast', {game, inviteTo: people, title, at})
    }
  }
}
