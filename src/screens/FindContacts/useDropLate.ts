import {useEffect, useState} from 'react'
import {createLatest} from '@/base/latest'

/** Answers that a step asked for mean nothing to the step after it. */
export function useDropLate() {
  const [asked] = useState(createLatest)
  useEffect(() => () => asked.cancel(), [asked])
  return asked.start
}
