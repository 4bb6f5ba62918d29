import type {FigureAction, FigureCue, FigureFace, FigureLook} from '@/lib/voz/plan/cues'

/** How long a look takes to come and to go, how long it stays, and how often the figure blinks. */
export const FADE_MS = 280
export const LOOK_MS = 2200
export const BLINK_EVERY_MS = 9000

/** A part of the painted scene, in fractions of it, and the pictures that can be shown there. */
export interface ScenePatch {
  x: number
  y: number
  w: number
  h: number
  cells: readonly number[]
}

export interface Clip {
  /** How far into the clip its moment comes. */
  key: number
  /** How long one of its pictures stands. */
  frame: number
  patch: ScenePatch
}

export interface Figure {
  actions: Record<FigureAction, Clip>
  faces: Record<FigureFace, ScenePatch>
  blink: ScenePatch
}

const lengthOf = ({frame, patch}: Clip) => frame * patch.cells.length

/** A clip on its way: since when, and how long each picture stands. */
export interface Take {
  action: FigureAction
  at: number
  frame: number
  length: number
}

export const takesOf = (cues: readonly FigureCue[], {actions}: Pick<Figure, 'actions'>): Take[] =>
  cues.map(({action, at}) => {
    const clip = actions[action]
    return {action, at, frame: clip.frame, length: lengthOf(clip)}
  })

/** When the last clip and the last look have gone. */
export const figureLength = (takes: readonly Take[], looks: readonly FigureLook[]) =>
  Math.max(
    0,
    ...takes.map(({at, length}) => at + length + FADE_MS),
    ...looks.map(({at}) => at + LOOK_MS + 2 * FADE_MS),
  )

/**
 * Which picture of which clip shows at a moment, and how much of it: a later clip takes over, and the
 * last picture of each fades into rest.
 */
export function takeAt(takes: readonly Take[], now: number) {
  'worklet'
  for (let i = takes.length - 1; i >= 0; i--) {
    const {action, at, frame, length} = takes[i]
    const age = now - at
    if (age < 0) continue
    const shown = Math.max(
      0,
      Math.min(1, (age + frame / 2) / frame, (length + FADE_MS - age) / FADE_MS),
    )
    if (shown > 0) return {action, cell: Math.floor(Math.min(age, length - 1) / frame), shown}
  }
  return null
}

/** The face at a moment. A later look takes over from where the one before stands. */
export function lookAt(looks: readonly FigureLook[], now: number) {
  'worklet'
  for (let i = looks.length - 1; i >= 0; i--) {
    const {face, at} = looks[i]
    const age = now - at
    if (age < 0) continue
    const gone = 2 * FADE_MS + LOOK_MS - age
    const shown = Math.max(0, Math.min(1, age / FADE_MS, gone / FADE_MS))
    return shown > 0 ? {face, shown} : null
  }
  return null
}
