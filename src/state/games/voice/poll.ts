import {peerLevel, readLevels, ringOf, TalkGate} from '@/lib/games/voice/levels'
import type {VoiceMesh} from '@/lib/games/voice/mesh/mesh'
import {clearVoice, DUCK_WHILE_SPEAKING, publishVoice, setVoiceDuck} from './levels'

const POLL_MS = 200

interface PollInput {
  mesh: Pick<VoiceMesh, 'linesUp' | 'snapshot'>
  me: string
  isMicOn(): boolean
}

/** Tells the rings around the faces and the table's sounds who speaks, until the returned function is called. */
export function pollLevels({mesh, me, isMicOn}: PollInput): () => void {
  const gate = new TalkGate()
  let isOver = false
  let isReading = false
  /** Whoever left in the middle of a word is to fall silent, too. */
  let shown: string[] = []

  async function round() {
    const lines = mesh.linesUp()
    const readings = await Promise.all(lines.map(async line => readLevels(await line.stats())))
    if (isOver) return
    const levels = new Map(
      lines.map(({did, gain}, at) => [did, peerLevel(readings[at].inbound ?? 0, gain)]),
    )
    const own = readings.find(({source}) => source !== undefined)?.source ?? 0
    levels.set(me, isMicOn() ? own : 0)

    const now = Date.now()
    let somebodySpeaks = false
    for (const [did, level] of levels) {
      const speaks = gate.step(did, level, now)
      publishVoice(did, ringOf(level), speaks)
      somebodySpeaks ||= speaks
    }
    const {talkers} = mesh.snapshot()
    for (const did of [...shown, ...talkers]) if (!levels.has(did)) publishVoice(did, 0, false)
    shown = [...levels.keys()]
    setVoiceDuck(somebodySpeaks ? DUCK_WHILE_SPEAKING : 1)
  }

  const timer = setInterval(() => {
    if (isReading) return
    isReading = true
    round()
      // A connection that closes meanwhile has no statistics: the next round goes without it.
      .catch(() => {})
      .finally(() => {
        isReading = false
      })
  }, POLL_MS)

  return () => {
    isOver = true
    clearInterval(timer)
    clearVoice()
    setVoiceDuck(1)
  }
}
