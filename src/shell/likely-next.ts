import {useEffect} from 'react'
import {idle} from '@/base/idle'
import {IS_GAMES_APP} from '@/env'
import {ROOM_PAGES} from '@/screens/home/pages'
import {LIKELY_HOSTS} from './likely-hosts'
import {screenOf} from './screens'

const GAMES = [() => screenOf('SigTable').preload(), () => screenOf('GamerProfile').preload()]

/** What most people open next, in this order. */
const MAIN = [
  ...Object.values(LIKELY_HOSTS).map(host => host.preload),
  () => screenOf('Home').preload(),
  () => ROOM_PAGES.foryou?.preload(),
  () => screenOf('PostThread').preload(),
  () => screenOf('Profile').preload(),
  () => screenOf('Market').preload(),
  () => screenOf('ProductDetail').preload(),
  () => ROOM_PAGES.explore?.preload(),
  () => ROOM_PAGES.watch?.preload(),
  () => screenOf('MyProfile').preload(),
  () => screenOf('Messages').preload(),
  () => screenOf('MessagesConversation').preload(),
  () => screenOf('LiveViewer').preload(),
]

/** Loads the code of the likeliest screens before they are asked for: they open without a wait. */
export function useLikelyNext() {
  useEffect(() => {
    let isOver = false
    void (async () => {
      for (const load of IS_GAMES_APP ? GAMES : MAIN) {
        await idle()
        if (isOver) return
        // What can't be loaded now says so where it is shown.
        await load()?.catch(() => undefined)
      }
    })()
    return () => {
      isOver = true
    }
  }, [])
}
