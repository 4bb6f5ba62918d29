import type {Team} from '../engine/types'
import {SMS} from '../look/look'
import type {SigPlan} from './types'

export type FigureAction = 'throw' | 'move' | 'celebrate' | 'upset'
export type FigureFace = 'surprise' | 'smile' | 'frown' | 'smirk'

/** The one who sits across, as far as its moments need to know it. */
interface FigureActions {
  /** `key`: how far into the clip its moment comes. */
  actions: Partial<Record<FigureAction, {key: number}>>
}

export interface FigureCue {
  action: FigureAction
  /** From the start of the plan; a clip may have begun before it. */
  at: number
}

export interface FigureLook {
  face: FigureFace
  at: number
}

const STRIKE = 200 + SMS.lift
const STEP = 160
const FELT = 120

const FACES: Partial<Record<string, readonly [own: FigureFace, other: FigureFace]>> = {
  duelMiss: ['surprise', 'surprise'],
  atyar: ['surprise', 'surprise'],
  sig: ['smile', 'frown'],
  open: ['smile', 'frown'],
  bagra: ['smile', 'frown'],
  donkey: ['frown', 'smirk'],
  donkeyFirst: ['frown', 'smirk'],
}

/** What the figure does and how it looks while a step is shown. */
export function cuesOf(
  {actions}: FigureActions,
  plan: Pick<SigPlan, 'sticks' | 'pieces' | 'over' | 'calls'>,
  teamOfPiece: (piece: number) => Team | undefined,
  team: Team,
  isFigureSeat: (seat: number) => boolean,
): {cues: FigureCue[]; looks: FigureLook[]} {
  const cues: FigureCue[] = []
  const {sticks, pieces, over, calls} = plan
  if (sticks && actions.throw && isFigureSeat(sticks.seat)) {
    cues.push({action: 'throw', at: sticks.delay + STRIKE - actions.throw.key})
  }
  const once = (action: FigureAction, at: number) => {
    if (actions[action] && !cues.some(cue => cue.action === action)) cues.push({action, at})
  }
  for (const [id, {kind, delay, path}] of pieces) {
    const side = teamOfPiece(id)
    if (side === undefined) continue
    if (kind === 'die') once(side === team ? 'upset' : 'celebrate', delay + FELT)
    if (side === team && (kind === 'walk' || kind === 'free')) {
      once('move', delay + STEP * Math.max(0, path.length - 1) - (actions.move?.key ?? 0))
    }
  }
  if (over && over.winner !== null) {
    const action = over.winner === team ? 'celebrate' : 'upset'
    if (actions[action]) cues.push({action, at: over.delay})
  }
  const looks = calls.flatMap(({kind, team: by, delay}) => {
    const faces = FACES[kind]
    return faces ? [{face: faces[by === team ? 0 : 1], at: delay}] : []
  })
  return {cues: cues.sort((one, other) => one.at - other.at), looks}
}
