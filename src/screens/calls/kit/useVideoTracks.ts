/*
 * Counts the live video tracks of a stream, and counts again when the stream changes or tells of a
 * track added or removed. The version goes up at each recount, so a swap of tracks can be noticed
 * even if the count stays the same.
 */
import {useEffect, useState} from 'react'

const countOf = (stream: MediaStream | null | undefined) =>
  stream?.getVideoTracks().filter(({readyState}) => readyState === 'live').length ?? 0

/** How many pictures a stream has. A call that began with sound alone can get one. */
export function useVideoTracks(stream: MediaStream | null | undefined) {
  const [heard, setHeard] = useState({stream, count: countOf(stream), version: 0})
  // Another stream is counted during the render itself, so the caller doesn't get the old stream's
  // number first.
  const current =
    heard.stream === stream ? heard : {stream, count: countOf(stream), version: heard.version + 1}
  // Once this is stored the streams match, so the render that follows sets nothing and the loop
  // ends.
  if (current !== heard) setHeard(current)
  useEffect(() => {
    if (!stream) return
    const listen = () =>
      setHeard(now => ({stream, count: countOf(stream), version: now.version + 1}))
    stream.addEventListener('addtrack', listen)
    stream.addEventListener('removetrack', listen)
    return () => {
      stream.removeEventListener('addtrack', listen)
      stream.removeEventListener('removetrack', listen)
    }
  }, [stream])
  return {count: current.count, version: current.version}
}
