import {readRunningBundle} from '@/platform/running-bundle'

/** The innermost views in which an error happened. */
export function topFrames(stack?: string | null): string {
  const frames = (stack ?? '').split('\n').map(line => line.trim())
  return frames.filter(Boolean).slice(0, 6).join('\n')
}

/** Names the script that runs, so that a report can be matched with its build. */
export function bundleName(read = readRunningBundle): string {
  try {
    const {embedded, updateId, channel} = read()
    const name = embedded || !updateId ? 'embedded' : updateId.slice(0, 8)
    return `${name} · ${channel || '?'}`
  } catch {
    return 'bundle unknown'
  }
}

export const errorDetails = (error: unknown, stack?: string | null) =>
  [String(error), topFrames(stack), bundleName()].filter(Boolean).join('\n\n')
