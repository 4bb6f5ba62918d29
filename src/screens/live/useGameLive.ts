import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {GAME_NAME} from '@/lib/games/hub'
import {liveGameOf, updateStream} from '@/lib/live/api/streaming/streams'
import {sendInvite} from '@/lib/messages/invites'
import {logger} from '@/logger'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import type {RouteParams} from '@/state/shell/routes/table'

/** Invites go out once for each time that somebody asked for them, however often the screen opens. */
const invitedAt = new Set<string>()

/** A live that is opened with a game begins by itself, says what is played, and asks people to it. */
export function useGameLive(
  session: LiveSession,
  params: RouteParams['LiveBroadcast'],
  name: string,
) {
  const {t} = useLingui()
  const game = liveGameOf(params?.game)
  const {phase, streamId, start} = session
  const title = params?.title ?? (name ? t`${name}’s live` : '')

  const begin = useEffectEvent(() => start({title, media: 'audio'}))
  const isNew = !!game && phase === 'idle'
  useEffect(() => {
    if (isNew) void begin()
  }, [isNew])

  const tell = useEffectEvent(async (into: string) => {
    if (!game) return
    await updateStream(into, {battle: {kind: game}})
    const key = String(params?.at ?? into)
    if (invitedAt.has(key)) return
    invitedAt.add(key)
    const {roomId, hostDid} = session
    const invite = {to: 'live', streamId: into, roomId, hostDid, title, game} as const
    const played = t(GAME_NAME[game])
    const words = t`Come and watch: we’re playing ${played}`
    await Promise.all((params?.inviteTo ?? []).map(person => sendInvite(person, invite, words)))
  })
  const isOn = phase === 'live'
  useEffect(() => {
    if (!isOn || !streamId) return
    tell(streamId).catch(error => logger.warn('live: invite failed', {safeMessage: String(error)}))
  }, [isOn, streamId])
  return !!game
}
