import {startTransition, useEffect, useEffectEvent, useState} from 'react'
import {afterFrame} from '@/base/after-frame'

/**
 * What a field shows, and what changes it: a letter stands in it before its owner hears of it, which may draw a
 * long list for it. Not for an owner that sends what was typed: the last letter could still be on its way.
 */
export function useLetterFirst(value: string, onChangeText: (text: string) => void) {
  /** What the owner has not heard yet. */
  const [ahead, setAhead] = useState<string>()
  const tell = useEffectEvent(onChangeText)
  useEffect(() => {
    if (ahead === undefined) return
    return afterFrame(() =>
      // Both at once: an older text would show in between, and the cursor jump to its end.
      startTransition(() => {
        tell(ahead)
        // A letter that was typed since then stays ahead.
        setAhead(now => (now === ahead ? undefined : now))
      }),
    )
  }, [ahead])
  return [ahead ?? value, setAhead] as const
}
