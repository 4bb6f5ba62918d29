/*
 * Shows the current score, the target and the finished hands of a match. It keeps no state:
 * everything is worked out from the view, so a new view is enough to bring it up to date.
 */
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SheetGroup,
  SheetHead,
  SheetNoteText,
  SheetRow,
  SheetScroll,
} from '@/components/MirvakSheet'
import type {RondaView} from '@/lib/ronda/view'

interface Props {
  open: boolean
  view: RondaView
  /** What each side is called. */
  sides: readonly string[]
  onClose: () => void
}

/** The hands of the match, newest first. */
export function ScoresSheet({open, view, sides, onClose}: Props) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  // `history` is copied before it is reversed below, because `reverse` works in place and would
  // change the view itself.
  const {scores, history, rules} = view
  // Names and values are paired by index, so both must be in the order of the sides; a missing
  // value counts as 0. Sides A and B with [12, 9] give "A 12" and "B 9".
  const withNames = (values: readonly number[]) =>
    inLine(...sides.map((name, side) => `${name} ${i18n.number(values[side] ?? 0)}`))
  const target = i18n.number(rules.target)
  return (
    <MirvakSheet open={open} tone="dusk" label={t`Scores`} testID="rondaScores" onClose={onClose}>
      <SheetScroll fit head={<SheetHead title={t`Scores`} />}>
        <SheetNoteText>{withNames(scores)}</SheetNoteText>
        <SheetNoteText>{t`Played to ${target}`}</SheetNoteText>
        {!history.length && <SheetNoteText>{t`No hand is finished yet.`}</SheetNoteText>}
        <SheetGroup>
          {[...history].reverse().map(({no, end, cards, points}) => {
            const number = i18n.number(no)
            return (
              <SheetRow
                key={no}
                chevron={false}
                label={t`Hand ${number}`}
                note={end === 'target' ? t`It ended the match` : withNames(cards)}
                value={inLine(...points.map(value => i18n.number(value)))}
              />
            )
          })}
        </SheetGroup>
      </SheetScroll>
    </MirvakSheet>
  )
}
