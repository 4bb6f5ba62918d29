import {useEffect} from 'react'
import {announce} from '@/platform/accessibility'

/**
 * Has a line read aloud as it comes up, or changes: a role of "alert" alone is silent on a phone. `asked`, new each
 * time, has it read again.
 */
export function useAnnounced(words: string | false | undefined, asked?: unknown) {
  useEffect(() => {
    if (words) announce(words)
  }, [words, asked])
}
