import {startTransition, useEffect, useState} from 'react'
import {afterFrame} from '@/base/after-frame'

/** Follows a value once it is on the glass, for what takes long to work out: a letter never waits for its answer. */
export function useDrawnFirst<Value>(value: Value): Value {
  const [drawn, setDrawn] = useState(value)
  useEffect(() => afterFrame(() => startTransition(() => setDrawn(value))), [value])
  return drawn
}
