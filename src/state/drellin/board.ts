import {type Replayed, replaying} from '@/lib/drellin/results'
import type {Recording} from '@/lib/drellin/run'
import {bestFor, ghostFor} from './store'

export {replayScore} from '@/lib/drellin/results'

interface BoardEntry {
  rank: number
  name: string
  score: number
  pillars: number
  mine: boolean
}

const nextFrame = () => new Promise(requestAnimationFrame)

/** The light still falls while this is checked: a slice a frame is enough. */
async function check(recording: Recording): Promise<Replayed> {
  const replay = replaying(recording)
  for (;;) {
    const {done, value} = replay.next()
    if (done) return value
    await nextFrame()
  }
}

/** The ranking of one phone: its owner's own best. */
export const localBoard = {
  submit: async (recording: Recording) => ({rank: (await check(recording)).valid ? 1 : null}),
  top: async (day: string): Promise<BoardEntry[]> => {
    const score = bestFor('daily', day)
    const pillars = ghostFor(day)?.pillars ?? 0
    return score ? [{rank: 1, name: '', score, pillars, mine: true}] : []
  },
  rival: async (day: string) => ghostFor(day),
}
