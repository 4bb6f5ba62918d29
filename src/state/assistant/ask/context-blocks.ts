import {useEffect} from 'react'
import {navigationRef} from '@/state/shell/navigation/ref'

interface Block {
  /** The key of the screen's route. */
  target: string
  describe: () => string
  weight: number
}

interface Options {
  /** Among several of one screen, the weightiest speaks for it. */
  weight?: number
  enabled?: boolean
}

const blocks = new Set<Block>()

/** Tells the assistant what a screen shows, as long as the caller is mounted. */
export function useAskContextBlock(
  target: string,
  describe: () => string,
  {weight = 1, enabled = true}: Options = {},
) {
  useEffect(() => {
    if (!enabled) return
    const block = {target, describe, weight}
    blocks.add(block)
    return () => {
      blocks.delete(block)
    }
  }, [target, describe, weight, enabled])
}

export const screenInFront = () =>
  navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined

/** What is on a screen, in words that are made when they are asked for; by itself, of the one in front. */
export function askContextOf(target = screenInFront()): string | undefined {
  const [first] = [...blocks]
    .filter(block => block.target === target)
    .toSorted((a, b) => b.weight - a.weight)
  return first?.describe()
}
