import {useEffect, useRef, useState} from 'react'
import {useStore} from '@/base/store'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {socketUrl} from '@/lib/mariass/api/socket'
import {listTables} from '@/lib/mariass/api/tables'
import type {TableOpening} from '@/lib/mariass/match/opening'
import type {Seat} from '@/lib/mariass/seats'
import type {THROWS} from '@/lib/mariass/table'
import {randomUUID} from '@/platform/random'
import {settleWithin} from '@/platform/settle'
import {useStakesOn} from '@/state/games/looks'
import {useGameToken} from '@/state/games/token'
import {MariassLine} from './line'

interface Input {
  /** The first one holds: another wish needs another view. */
  opening: TableOpening
  onRtc?: (from: string, data: unknown) => void
}

const DIALS = {
  connect: (token: string) => new WebSocket(socketUrl(token)),
  renew: () => void listTables().catch(() => {}),
}

const GET_UP_MS = 5000

/**
 * Gives back a seat that no view shows, and tells whether that was heard: whoever has one is led there by the service,
 * whatever new table they ask for.
 */
export async function getUpFrom(code: string): Promise<boolean> {
  const line = new MariassLine(
    {kind: 'join', code},
    {
      ...DIALS,
      token: () => getMirvakApiClient().getJwtToken(),
      stakesOn: () => false,
      visit: randomUUID(),
    },
  )
  let isTold = false
  const gettingUp = new Promise<boolean>(resolve => {
    line.store.subscribe(({table, refused, ended}) => {
      if (refused || ended) resolve(true)
      else if (table?.code === code && !isTold) isTold = line.send({t: 'leave'})
    })
  })
  line.start()
  const isUp = await settleWithin(GET_UP_MS, gettingUp, false)
  line.stop()
  return isUp
}

/** Life at one online table, for as long as the view is there. */
export function useOnlineTable(input: Input) {
  const line = useLine(input)
  const {act, leave, send, tryAgain} = line
  return {
    ...useStore(line.store),
    act,
    leave,
    send,
    reconnect: tryAgain,
    deal: () => send({t: 'start'}),
    sit: (seat: Seat) => send({t: 'sit', seat}),
    /** Keeps a seat for somebody. */
    hold: (seat: Seat, did: string) => send({t: 'seat', seat, did}),
    throwAt: (to: Seat, value: (typeof THROWS)[number]) =>
      send({t: 'say', kind: 'throw', value, to}),
    rtc: (to: string, data: unknown) => send({t: 'rtc', to, data}),
    mic: (on: boolean) => send({t: 'mic', on}),
  }
}

function useLine({opening, onRtc}: Input) {
  const token = useGameToken()
  const stakesOn = useStakesOn()
  const latest = useRef({token, stakesOn, onRtc})
  useEffect(() => {
    latest.current = {token, stakesOn, onRtc}
  })
  const [line] = useState(
    () =>
      new MariassLine(opening, {
        ...DIALS,
        // Each dial has the token of the moment: it is renewed while people play.
        token: () => getMirvakApiClient().getJwtToken() ?? latest.current.token,
        onRtc: (from, data) => latest.current.onRtc?.(from, data),
        stakesOn: () => latest.current.stakesOn,
        visit: randomUUID(),
      }),
  )
  const isOn = token !== undefined
  useEffect(() => {
    if (!isOn) return
    line.start()
    return () => line.stop()
  }, [isOn, line])

  return line
}

export type OnlineTableHook = ReturnType<typeof useOnlineTable>
