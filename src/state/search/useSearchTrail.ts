import {useState} from 'react'

/** The searches that a page has shown before this one: each is a step, and Back leads through them. */
export function useSearchTrail(query: string, show: (query: string) => void) {
  const [trail, setTrail] = useState<readonly string[]>([])
  return {
    search(next: string) {
      if (next !== query) setTrail([...trail, query])
      show(next)
    },
    /** Nothing on the first one. */
    back: trail.length
      ? () => {
          setTrail(trail.slice(0, -1))
          show(trail.at(-1)!)
        }
      : undefined,
  }
}
