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

/** What stands there at first is no news. `undefined` is not known yet. */
function useNews(words: string | false | undefined, tell: (words: string) => void, isOn = true) {
  const known = useRef(words)
  const news = useEffectEvent(tell)
  useEffect(() => {
    const before = known.current
    if (!isOn || words === before) return
    known.current = words
    if (words && before !== undefined) news(words)
  }, [isOn, words])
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
  const tell = (words: string) => {
    if (!line.current) return tellNoticed(words, !elsewhere, elsewhere)
    line.current.measureInWindow((_x, y, _width, height) => {
      const middle = y + height / 2
      const end = Dimensions.get('window').height - FOOT
      const isSeen = middle > top + HEAD && middle < end
      // A press that changes the line has told its own outcome.
      if (isSeen || !Toast.isSuccessShown()) tellNoticed(words, isSeen)
    })
  }
  useNews(words, tell, isInSight || !!elsewhere)
  return line
}

/** For what has several pages, one in place of another: a reader hears the title of the next, and stays in the `view`. */
export function useTurned(title: string | undefined, view: RefObject<HostInstance | null>) {
  useNews(title, words => {
    announce(words)
    keepReader(view)
  })
}
