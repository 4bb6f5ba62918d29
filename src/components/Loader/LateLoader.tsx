import {type ComponentProps, useEffect, useState} from 'react'
import {Loader} from './Loader'

const FELT = 300

/** The loader for what is mostly there at once: it comes when the wait is felt. */
export function LateLoader(props: ComponentProps<typeof Loader>) {
  const [isLate, setIsLate] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), FELT)
    return () => clearTimeout(timer)
  }, [])
  return isLate && <Loader {...props} />
}
