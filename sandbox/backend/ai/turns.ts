import {perWorld} from '../../world/per-world'

type Step = {id: string; tool: string; label: string; status: 'running' | 'done'}

const STEP_MS = 500

/** What is being worked on, and how far it is. */
export const turnsOf = perWorld(() => {
  const turns = new Map<string, Step[]>()
  const keyOf = (did: string, turnId: string) => `${did} ${turnId}`
  return {
    read: (did: string, turnId: string) => turns.get(keyOf(did, turnId)) ?? [],
    /** Takes the steps one after the other, in sight of whoever follows the turn. */
    async work(did: string, turnId: string, wanted: {tool: string; label: string}[]) {
      const steps: Step[] = []
      turns.set(keyOf(did, turnId), steps)
      for (const [at, step] of wanted.entries()) {
        const running: Step = {...step, id: `${turnId}-${at + 1}`, status: 'running'}
        steps.push(running)
        await new Promise(resolve => setTimeout(resolve, STEP_MS))
        running.status = 'done'
      }
      return steps
    },
  }
})
