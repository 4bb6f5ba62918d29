const MARKS = new Map([
  ['direct', '🌐'],
  ['rizazad', '💬'],
  ['instagram', '📷'],
  ['twitter', '🐦'],
  ['tiktok', '🎵'],
  ['facebook', '📘'],
  ['email', '📧'],
  ['google', '🔍'],
  ['whatsapp', '💬'],
  ['telegram', '✈️'],
])

/** The sign of a place that visitors come from. */
export const markOf = (source: string) => MARKS.get(source.toLowerCase()) ?? '🔗'

/** The share of the way to `max` that a bar shows. */
export const shareOf = (value: number, max: number) => (max > 0 ? Math.min(1, value / max) : 0)

interface Source {
  name: string
  visits?: number
}

/** Where visitors came from: names alone, or with how many came. */
export const sourcesOf = (rows: readonly unknown[]): Source[] =>
  rows.flatMap(row => {
    if (typeof row === 'string') return row ? {name: row} : []
    const {source, name = source, count, visits = count} = (row ?? {}) as Record<string, unknown>
    if (typeof name !== 'string' || !name) return []
    return {name, visits: typeof visits === 'number' ? visits : undefined}
  })
