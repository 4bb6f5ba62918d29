/*
 * Picks one line of status text, with the player's own connection ahead of news about others. An
 * announced restart is told at once; a plain loss has to last two seconds, and until then a notice
 * about somebody else may still show.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {useReading} from '@/components/kit/reading'
import {isolated} from '@/lib/strings/text'
import type {LineNotice} from '@/lib/voz/table/line-watch'
import type {VozTableHook} from '@/state/voz/online/useSigTable'

/** A shorter loss is nothing to speak of. */
const PATIENCE_MS = 2000

type Line = Pick<VozTableHook, 'status'> & Partial<Pick<VozTableHook, 'restarting'>>

/** What there is to say of the lines: of the player's own, or of somebody else's. */
export function useStatusWords({status, restarting = null}: Line, notice: LineNotice | null) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const isLost = status === 'lost'
  const [isLong, setLong] = useState(false)
  useEffect(() => {
    if (!isLost) return
    const timer = setTimeout(setLong, PATIENCE_MS, true)
    // Clearing the flag makes the next loss wait its full two seconds again. Without it, a second
    // short drop would say "Reconnecting" immediately.
    return () => {
      clearTimeout(timer)
      setLong(false)
    }
  }, [isLost])
  if (isLost && restarting !== null) return t`The tables restart. A moment`
  if (isLost && isLong) return t`Reconnecting`
  if (!notice) return undefined
  // An empty name becomes a dot, so the sentence still has a subject.
  const name = isolated(notice.name || '·')
  const words = {
    lost: t`${name} has lost the connection`,
    left: t`${name} has left`,
    back: t`${name} is back`,
  }
  return inLine(words[notice.kind])
}
