import {useEffect, useRef, useState} from 'react'
import {useStable} from '@/base/useStable'
import {ThrowSheet} from '@/components/mariass/throws/ThrowSheet'
import type {Seat} from '@/lib/mariass/seats'
import type {OnlineTableHook} from '@/state/mariass/online/useOnlineTable'
import {closeSigProfileAt, openSigProfile} from '@/state/voz/profile-target'

const THROW_EVERY_MS = 2000

/** Things are thrown at whoever's face was pressed, with a pause between them. */
export function useThrowing({throwAt, table}: OnlineTableHook, names: readonly string[]) {
  const [aim, setAim] = useState<Seat>()
  const {code, owner = null, seats} = table ?? {}
  const person = aim === undefined ? undefined : seats?.[aim].person
  useEffect(() => {
    if (code) return () => closeSigProfileAt(code)
  }, [code])
  const threwAt = useRef(Number.NEGATIVE_INFINITY)
  const onFace = useStable((seat: Seat) => {
    if (performance.now() - threwAt.current >= THROW_EVERY_MS) setAim(seat)
  })
  const sheet = (
    <ThrowSheet
      name={aim === undefined ? undefined : names[aim]}
      onThrow={thing => {
        threwAt.current = performance.now()
        if (aim !== undefined) throwAt(aim, thing)
      }}
      onPerson={
        person && code
          ? () =>
              openSigProfile({
                kind: 'person',
                did: person.did,
                name: person.name ?? '',
                avatar: person.avatar ?? null,
                at: {game: 'mariass', code, owner, departed: false, heard: () => []},
              })
          : undefined
      }
      onClose={() => setAim(undefined)}
    />
  )
  return {onFace, sheet}
}
