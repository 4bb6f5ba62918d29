/*
 * Shows the running score of a match and a row for each finished hand, read straight from the
 * view. It keeps no state, so a new view is enough to update it. The numbers are told from the
 * side of `us`, ours first, in the total as in the rows.
 */
import {useLingui} from '@lingui/react/macro'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import type {Seat, Team} from '@/lib/mariass/seats'
import type {MariassHandResult} from '@/lib/mariass/types'
import type {MariassView} from '@/lib/mariass/view'
import {callWords} from '@/lib/mariass/words'
import {isolated} from '@/lib/strings/text'
import type {Sides} from '../TopBar'

interface Props {
  open: boolean
  view: MariassView
  us: Team
  /** For somebody who only looks on: who plays together. */
  sides?: Sides
  name: (seat: Seat) => string
  onClose: () => void
}

/** The hands of the match, newest first. */
export function ScoresSheet({open, view, us, sides, name, onClose}: Props) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const named = useNamed()
  // `history` runs from oldest to newest. The rows reverse a copy, because `reverse` works in
  // place and would turn the view's own list.
  const {scores, history, rules} = view
  // Teams are 0 and 1, so `1 - us` is the other one: for team 1 that is 0.
  const [ours, theirs] = [scores[us], scores[1 - us]].map(score => i18n.number(score))
  const target = i18n.number(rules.target)
  // A player reads "us" and "them"; with `sides` given, the names of the two sides stand there
  // instead.
  const total = () => {
    if (!sides) return t`Us ${ours}, them ${theirs}. Played to ${target}.`
    const goal = target
    return inLine(named(sides.us, ours), named(sides.them, theirs), t`Played to ${goal}`)
  }
  // The first match wins, so the order counts: a capot hides how the hand ended, and the
  // contract's outcome is told when nothing special happened.
  const notes = ({capot, teis, end, made}: MariassHandResult) => {
    if (capot) return t`Capot`
    if (teis) return t`Teis`
    if (end === 'emji') return t`Ended by an emji`
    if (end === 'sleep') return t`Ended by the sleeping card`
    return made ? t`Contract made` : t`Contract failed`
  }
  return (
    <MirvakSheet open={open} tone="dusk" label={t`Scores`} testID="mariassScores" onClose={onClose}>
      <SheetScroll fit head={<SheetHead title={t`Scores`} />}>
        <SheetNoteText>{total()}</SheetNoteText>
        {!history.length && <SheetNoteText>{t`No hand is finished yet.`}</SheetNoteText>}
        <SheetGroup>
          {[...history].reverse().map(result => {
            const {no, contract, points} = result
            const number = i18n.number(no)
            const who = isolated(name(contract.bidder))
            const call = callWords(contract.call, i18n._.bind(i18n))
            return (
              <SheetRow
                key={no}
                chevron={false}
                label={t`Hand ${number}: ${who}, ${call}`}
                note={notes(result)}
                value={inLine(i18n.number(points[us]), i18n.number(points[1 - us]))}
              />
            )
          })}
        </SheetGroup>
      </SheetScroll>
    </MirvakSheet>
  )
}
