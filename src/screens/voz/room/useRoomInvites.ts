import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import * as Toast from '@/components/Toast'
import {messageOf} from '@/lib/errors/log'
import {GAME_NAME} from '@/lib/games/hub'
import {isRecord} from '@/lib/games/stored'
import {sendInvite} from '@/lib/messages/invites'
import {logger} from '@/logger'
import {askedRoom, noteAskedRoom} from '@/state/games/rooms/kept'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import type {Friend} from '@/state/games/start'

/** Asks the people for whom a room was opened. `at` names the wish: each is asked once for it. */
export function useRoomInvites({me, room}: GameRoomHook, people: Friend[], at = 0) {
  const {t} = useLingui()
  const game = t(GAME_NAME.sig)
  const send = useEffectEvent(async (code: string) => {
    const asked = askedRoom(at)
    const noted = isRecord(asked) ? asked : {}
    if (!people.length || noted.isInvited) return
    noteAskedRoom(at, {...noted, isInvited: true})
    const words = t`Come and play ${game} with me!`
    try {
      await Promise.all(people.map(person => sendInvite(person, {to: 'room', code}, words)))
    } catch (error) {
      logger.warn('sig: invites not sent', {safeMessage: messageOf(error)})
      Toast.showError(error, t`The invites were not sent. Try again.`)
    }
  })
  const code = room && room.host === me ? room.code : undefined
  useEffect(() => {
    if (code) void send(code)
  }, [code])
}
