import {type RefObject, useContext, useEffect, useEffectEvent, useRef} from 'react'
import {Dimensions, type HostInstance} from 'react-native'
import {announce, keepReader} from '@/platform/accessibility'
import {SafeAreaInsetsContext} from '@/platform/safe-area'
import {useIsInSight} from './in-sight'
import * as Toast from './toasts'

/** Tells what has happened: aloud to who sees it, by a toast to who has gone on, or looks elsewhere on the page. */
export function tellNoticed(words: string, isSeen: boolean, options?: Toast.ToastOptions) {
  if (isSeen) announce(words)
  else if (!Toast.isShown(words)) Toast.show(words, options)
}

/**
 * Hears what has changed since it was seen last: while `isOn` is false, nobody looks. What stands there at first is no
 * news, and `undefined` is not known yet. Of a list its records are compared by their ids, since rows are used again.
 */
export function useChanges<Shown>(
  shown: Shown | undefined,
  tell: (now: Shown, before: Shown) => void,
  isOn = true,
) {
  const known = useRef(shown)
  const news = useEffectEvent(tell)
  useEffect(() => {
    const before = known.current
    if (!isOn || shown === before) return
    known.current = shown
    if (shown !== undefined && before !== undefined) news(shown, before)
  }, [isOn, shown])
}

/** What a head covers below the status bar, and a bar at the foot. */
const HEAD = 52
const FOOT = 76

/**
 * For a line that changes while people are on its page: they notice it wherever they have scrolled to. Its view takes the
 * `ref`. What changes under another page is told on the way back. With `elsewhere` nothing here shows it: a toast does.
 */
export function useNoticed(words: string | false | undefined, elsewhere?: Toast.ToastOptions) {
  const line = useRef<HostInstance>(null)
  const {top = 0} = useContext(SafeAreaInsetsContext) ?? {}
  const isInSight = useIsInSight()
  const outcome = useRef<Toast.ShownToast>(undefined)
  const tell = (words: string | false) => {
    if (!words) return
    if (!line.current) return tellNoticed(words, !elsewhere, elsewhere)
    line.current.measureInWindow((_x, y, _width, height) => {
      const middle = y + height / 2
      const end = Dimensions.get('window').height - FOOT
      // A press that changes the line has told its own outcome. What comes after that is somebody else's doing.
      const done = Toast.justDone()
      if (done && done !== outcome.current) outcome.current = done
      else tellNoticed(words, middle > top + HEAD && middle < end)
    })
  }
  useChanges(words, tell, isInSight || !!elsewhere)
  return line
}

/** For what has several pages, one in place of another: a reader hears the title of the next, and stays in the `view`. */
export function useTurned(title: string | undefined, view: RefObject<HostInstance | null>) {
  useChanges(title, words => {
    announce(words)
    keepReader(view)
  })
}
