/*
 * Turns the outcome of a match into the title, the points line and the buttons of an `EndCard`.
 * The viewer's points are looked up in `result` by their did, and the line is left out when there
 * are none.
 */
import {useLingui} from '@lingui/react/macro'
import {isRecord} from '@/base/values'
import {useReading} from '@/components/kit/reading'
import {isolated} from '@/lib/strings/text'
import {EndCard} from './EndCard'

interface Props {
  winners: readonly string[]
  hasWon: boolean
  isDrawn: boolean
  me: string | null
  /** What the service counts. */
  result: Record<string, unknown> | null
  /** What the main button says. */
  again?: string
  onGoOn?: () => void
  onLeave?: () => void
}

/**
 * `result` comes untyped, so list, seat and number are each checked: a missing list, no seat of
 * `me` or points that are no number all give undefined.
 */
function pointsOf(result: Props['result'], me: string | null): number | undefined {
  const seats = Array.isArray(result?.seats) ? result.seats : []
  const mine = seats.find(seat => isRecord(seat) && seat.did === me)
  return typeof mine?.points === 'number' ? mine.points : undefined
}

/** How an online match ended, and what it brought. */
export function MatchEnd({winners, hasWon, isDrawn, me, result, again, onGoOn, onLeave}: Props) {
  const {t, i18n} = useLingui()
  const {inLine, listed} = useReading()
  const names = isolated(listed(winners))
  const points = me ? pointsOf(result, me) : undefined
  const count = i18n.number(points ?? 0)
  return (
    <EndCard
      title={isDrawn ? t`Nobody wins` : hasWon ? t`You win!` : inLine(t`Won by ${names}`)}
      line={points ? t`Points: ${count}` : undefined}
      again={again ?? t({message: 'Continue', context: 'After a match'})}
      onAgain={onGoOn}
      onLeave={onLeave}
    />
  )
}
