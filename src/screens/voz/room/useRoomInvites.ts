import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {isRecord} from '@/base/values'
import {useFriendsInvited} from '@/components/people/useFriendsInvited'
import {GAME_NAME} from '@/lib/games/hub'
import {askedRoom, noteAskedRoom} from '@/state/games/rooms/kept'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import type {Friend} from '@/state/games/start'

/** Asks the people for whom a room was opened. `at` names the wish: each is asked once for it. */
export function useRoomInvites({me, room}: GameRoomHook, people: Friend[], at = 0) {
  const {t} = useLingui()
  const game = t(GAME_NAME.sig)
  const code = room && room.host === me ? room.code : undefined
  const [wasDone] = useState(() => {
    const asked = askedRoom(at)
    return isRecord(asked) && !!asked.isInvited
  })
  const invite = code && !wasDone ? ({to: 'room', code} as const) : undefined
  useFriendsInvited(people, invite, t`Come and play ${game} with me!`)
  useEffect(() => {
    if (!code || !people.length) return
    const asked = askedRoom(at)
    noteAskedRoom(at, {...(isRecord(asked) ? asked : {}), isInvited: true})
  }, [code, people.length, at])
}
