import {useRef, useState} from 'react'
import {useStable} from '@/base/useStable'
import {ThrowSheet} from '@/components/mariass/throws/ThrowSheet'
import type {Seat} from '@/lib/mariass/seats'
import type {OnlineTableHook} from '@/state/mariass/online/useOnlineTable'

const THROW_EVERY_MS = 2000

/** Things are thrown at whoever's face was pressed, with a pause between them. */
export function useThrowing({throwAt}: OnlineTableHook, names: readonly string[]) {
  const [aim, setAim] = useState<Seat>()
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
      onClose={() => setAim(undefined)}
    />
  )
  return {onFace, sheet}
}
