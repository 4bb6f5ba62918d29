/** A connection's statistics, as the phone and the browser give them. */
export type StatsReport = {values(): Iterable<unknown>}
export type StatsEntry = Record<string, unknown>

/** Some platforms give pairs of an id and its entry. */
export const entriesOf = (report: StatsReport) =>
  [...report.values()]
    .map(item => (Array.isArray(item) ? item[1] : item))
    .filter((entry): entry is StatsEntry => typeof entry === 'object' && entry !== null)

export const isAudio = ({kind, mediaType}: StatsEntry) => kind === 'audio' || mediaType === 'audio'

/** By which kinds of addresses the two phones found each other. */
export function selectedPair(report: StatsReport) {
  const entries = entriesOf(report)
  const byId = (id: unknown) => entries.find(entry => id !== undefined && entry.id === id)
  const transport = entries.find(entry => entry.type === 'transport')
  const isChosen = ({type, selected, nominated, state}: StatsEntry) =>
    type === 'candidate-pair' &&
    (selected === true || (nominated === true && state === 'succeeded'))
  const pair = byId(transport?.selectedCandidatePairId) ?? entries.find(isChosen)
  if (!pair) return
  const local = byId(pair.localCandidateId)
  const remote = byId(pair.remoteCandidateId)
  return {local: local?.candidateType, remote: remote?.candidateType, protocol: local?.protocol}
}

/** How much the microphone has given by now. */
export interface CaptureReading {
  /** In seconds of sound. */
  samples?: number
  packets?: number
}

const RUNNING: Record<keyof CaptureReading, number> = {samples: 0.1, packets: 5}

export function captureProgress(report: StatsReport): CaptureReading {
  const sounds = entriesOf(report).filter(isAudio)
  const largest = (type: string, field: string) => {
    const values = sounds.flatMap(entry => {
      const value = entry.type === type ? entry[field] : undefined
      return typeof value === 'number' ? value : []
    })
    return values.length ? Math.max(...values) : undefined
  }
  return {
    samples: largest('media-source', 'totalSamplesDuration'),
    packets: largest('outbound-rtp', 'packetsSent'),
  }
}

/** Nothing where it can't be told. */
export function captureRan(before: CaptureReading, after: CaptureReading): boolean | undefined {
  for (const by of ['samples', 'packets'] as const) {
    const first = before[by]
    const second = after[by]
    if (first !== undefined && second !== undefined) return second - first >= RUNNING[by]
  }
}
