import {useEffect, useRef, useState} from 'react'
import type {RoomPerson} from '@/lib/games/api/rooms'

const PATIENCE_MS = 20_000
const LOOK_EVERY_MS = 1000

/** Who of these has left the room, or has been out of its line for long. */
export function useLongAway(dids: readonly (string | null)[], people: readonly RoomPerson[]) {
  const since = useRef(new Map<string, number>())
  const [long, setLong] = useState('')
  const away = people.flatMap(person => (person.away ? person.did : [])).join(' ')
  useEffect(() => {
    const now = away.split(' ').filter(Boolean)
    const began = new Map(now.map(did => [did, since.current.get(did) ?? Date.now()]))
    since.current = began
    const look = () => {
      const tired = now.filter(did => Date.now() - (began.get(did) ?? 0) >= PATIENCE_MS)
      setLong(tired.join(' '))
    }
    look()
    if (!now.length) return
    const timer = setInterval(look, LOOK_EVERY_MS)
    return () => clearInterval(timer)
  }, [away])
  const tired = long.split(' ')
  const isGone = (did: string) => tired.includes(did) || !people.some(one => one.did === did)
  return dids.flatMap((did, at) => (did && isGone(did) ? at : []))
}
