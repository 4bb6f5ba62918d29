/*
 * Renders all three sheets and opens the one that `sheet` names, so two are never open together.
 * The choice belongs to the caller: a row in the menu asks for another value, and that one change
 * closes the menu and opens the next sheet.
 */
import type {RondaView} from '@/lib/ronda/view'
import {RulesSheet} from './RulesSheet'
import {ScoresSheet} from './ScoresSheet'
import {TableMenu} from './TableMenu'

export type TableSheet = 'menu' | 'scores' | 'rules'

interface Props {
  sheet: TableSheet | undefined
  onSheet: (sheet: TableSheet | undefined) => void
  view: RondaView
  /** By side. */
  names: readonly string[]
}

/** The panels that open over the table, one at a time. */
export function TableSheets({sheet, onSheet, view, names}: Props) {
  const close = () => onSheet(undefined)
  return (
    <>
      <TableMenu
        open={sheet === 'menu'}
        onScores={() => onSheet('scores')}
        onRules={() => onSheet('rules')}
        onClose={close}
      />
      <ScoresSheet open={sheet === 'scores'} view={view} sides={names} onClose={close} />
      <RulesSheet open={sheet === 'rules'} onClose={close} />
    </>
  )
}
