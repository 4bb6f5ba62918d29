import {isRecord} from '@/base/values'
import {DrellinRun, type InputEntry, type InputKind, type Recording} from './run'

const LETTERS: Record<InputKind, string> = {tap: 'T', bank: 'B', ride: 'R', revive: 'V'}
const KINDS = new Map(Object.entries(LETTERS).map(([kind, letter]) => [letter, kind as InputKind]))
const PIECE = /^([0-9a-z]+)([TBRV])([0-9a-z]+)$/

const isInput = (value: unknown) =>
  isRecord(value) &&
  typeof value.t === 'number' &&
  typeof value.p === 'number' &&
  Object.hasOwn(LETTERS, String(value.k))

export const isRecording = (value: unknown): value is Recording =>
  isRecord(value) &&
  value.v === 1 &&
  typeof value.seed === 'number' &&
  Array.isArray(value.inputs) &&
  value.inputs.every(isInput)

export const packRecording = ({inputs, ...rest}: Recording) =>
  JSON.stringify({
    ...rest,
    inputs: inputs.map(({t, k, p}) => t.toString(36) + LETTERS[k] + p.toString(36)).join(),
  })

function unpackInputs(packed: unknown): InputEntry[] | null {
  if (packed === undefined || packed === '') return []
  if (typeof packed !== 'string') return null
  const inputs: InputEntry[] = []
  for (const piece of packed.split(',')) {
    const [, t, letter, p] = PIECE.exec(piece) ?? []
    if (!t) return null
    inputs.push({t: Number.parseInt(t, 36), k: KINDS.get(letter)!, p: Number.parseInt(p, 36)})
  }
  return inputs
}

export function unpackRecording(text: string): Recording | null {
  let read: unknown
  try {
    read = JSON.parse(text)
  } catch {
    return null
  }
  if (!isRecord(read)) return null
  const inputs = unpackInputs(read.inputs)
  const recording = {...read, inputs}
  return isRecording(recording) ? recording : null
}

const CATCH_UP = 120
const GONE_AFTER = 2.5

/** An earlier run that flies along. */
export class Ghost {
  readonly run: DrellinRun

  constructor(readonly recording: Recording) {
    this.run = new DrellinRun(recording.seed, {day: recording.day, replay: recording})
  }

  get done() {
    return this.run.phase === 'fallen' && this.run.fallT > GONE_AFTER
  }

  /** One that is far behind takes several frames. */
  syncTo(tick: number) {
    for (let steps = 0; this.run.tick < tick && steps < CATCH_UP; steps++) this.run.step()
  }
}
