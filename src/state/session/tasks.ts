import {useState} from 'react'

/** Only the newest of overlapping sign-ins takes effect: starting one aborts the one before. */
function createTaskLine() {
  let newest = new AbortController()
  return () => {
    newest.abort()
    newest = new AbortController()
    return newest.signal
  }
}

export function useOneTaskAtATime() {
  const [start] = useState(createTaskLine)
  return start
}
