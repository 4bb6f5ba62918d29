import {readTurnSteps, type TurnStep} from '@/lib/assistant/api/assistant'
import {getCurrentState} from '@/platform/app-state'

const EVERY_MS = 700

/**
 * Tells what is done for an answer while it is made. Each look waits for the one before: on a slow network
 * they would pile up, and hold up everything else. Gives what ends it.
 */
export function followTurn(turnId: string, onSteps: (steps: TurnStep[]) => void): () => void {
  let isOver = false
  let isReading = false
  const timer = setInterval(async () => {
    if (isReading || getCurrentState() !== 'active') return
    isReading = true
    const steps = await readTurnSteps(turnId).catch(() => [])
    isReading = false
    if (!isOver && steps.length) onSteps(steps)
  }, EVERY_MS)
  return () => {
    isOver = true
    clearInterval(timer)
  }
}
