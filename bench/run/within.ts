/** So long a round takes at most, without what it needs to end. */
const ROUND_MS = 5 * 60_000 - 20_000

let end = ROUND_MS

export function beginRound() {
  end = performance.now() + ROUND_MS
}

/** Gives up what takes longer, or what the round has no time left for. */
export async function within<Result>(ms: number, work: () => Promise<Result>): Promise<Result> {
  const limit = Math.min(ms, end - performance.now())
  if (limit <= 0) throw new Error('no time was left')
  let timer: NodeJS.Timeout | undefined
  const tooLong = new Promise<never>((_, fail) => {
    timer = setTimeout(() => fail(new Error(`not done in ${Math.round(limit / 1000)} s`)), limit)
  })
  return Promise.race([work(), tooLong]).finally(() => clearTimeout(timer))
}

/** A line of the table that grows while one measures: a run may be cut off. */
export const tell = (name: string, figures: readonly (string | number)[]) =>
  console.log(name.padEnd(30), ...figures.map(figure => String(figure).padStart(13)))

/** Why something is missing, in its line. */
export const tellMissing = (name: string, error: unknown) =>
  console.log(name.padEnd(30), `  not measured: ${(error as Error).message.split('\n')[0]}`)
