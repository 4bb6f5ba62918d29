import {useRef} from 'react'
import type {HostInstance} from 'react-native'
import type {WordPlace} from '@/state/home/explore/word-flight'

/** Where the words of a row stand as a finger comes down on it: from there they fly into the bar. */
export function useWordLine() {
  const words = useRef<HostInstance>(null)
  const line = useRef<WordPlace>(undefined)
  const measure = () =>
    words.current?.measureInWindow((x, y, width, height) => {
      line.current = {x, y, width, height}
    })
  return {words, line, measure}
}
