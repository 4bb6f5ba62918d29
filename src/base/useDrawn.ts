import {useEffect, useState} from 'react'
import {afterFrame} from '@/base/after-frame'

/** Whether what was mounted with this has been drawn. What can follow a frame later holds nothing up. */
export function useDrawn(): boolean {
  const [drawn, setDrawn] = useState(false)
  useEffect(() => afterFrame(() => setDrawn(true)), [])
  return drawn
}
