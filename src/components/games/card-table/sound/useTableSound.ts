/*
 * Keeps a pool of audio players for each table sound while sounds are enabled, and returns a
 * function that plays one by name. The effect owns the players: it opens them when enabled turns
 * true, and closes them when it turns false or the component unmounts. The returned function finds
 * them through a ref, so it stays the same between renders and does nothing while the ref is
 * empty.
 */
import {useCallback, useEffect, useRef} from 'react'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {openPlayer, type Player} from '@/platform/audio-player'
import {getVoiceDuck} from '@/state/games/voice/levels'
import {SOUNDS, type TableSound} from './sounds'

interface Pool {
  players: Player[]
  next: number
}

const quietly = (task: () => unknown) => {
  try {
    task()
  } catch {
    // A table goes on without its sounds.
  }
}

function openPools(): Map<TableSound, Pool> {
  const pools = new Map<TableSound, Pool>()
  try {
    for (const {name, source, players} of SOUNDS) {
      const pool: Pool = {players: [], next: 0}
      // The pool is in the map before its players open, so if one fails, those opened so far can
      // still play and are still closed later.
      pools.set(name, pool)
      for (let i = 0; i < players; i++) {
        pool.players.push(openPlayer(source(), () => {}, {holdsAudio: true}))
      }
    }
  } catch (error) {
    logger.warn('mariass: sounds unavailable', {safeMessage: messageOf(error)})
  }
  return pools
}

/** The sounds of a card table, more quietly while somebody speaks. */
export function useTableSound(enabled: boolean) {
  const pools = useRef<Map<TableSound, Pool>>(undefined)
  useEffect(() => {
    if (!enabled) return
    const opened = openPools()
    pools.current = opened
    return () => {
      pools.current = undefined
      for (const {players} of opened.values()) {
        for (const player of players) quietly(() => player.close())
      }
    }
  }, [enabled])

  return useCallback((name: TableSound, volume = 1) => {
    const pool = pools.current?.get(name)
    // An empty pool would make the remainder below NaN.
    if (!pool?.players.length) return
    // The players take turns: with three of them, the fourth call gets the first again and
    // restarts it.
    const player = pool.players[pool.next++ % pool.players.length]
    quietly(() => {
      player.setVolume(volume * getVoiceDuck())
      void player.seek(0)
      player.play()
    })
  }, [])
}
