/** Large counts in short: 1.2K, 2.5M. */
export function fmtNum(n: number): string {
  if (n >= 1_000_000) return `${(n / 1_000_000).toFixed(1)}M`
  if (n >= 1000) return `${(n / 1000).toFixed(1)}K`
  return String(n)
}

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
