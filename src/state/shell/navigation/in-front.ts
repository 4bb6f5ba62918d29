import {NavigationContext, useFocusEffect, useNavigation} from '@react-navigation/native'
import {
  type EffectCallback,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useState,
  useSyncExternalStore,
} from 'react'
import {afterFrame} from '@/base/after-frame'

/**
 * Whether the screen is in front, told once the way there is on the glass. `useIsFocused` draws whatever reads
 * it in the very frame in which a screen opens or closes: that is for what must be right at once.
 */
export function useIsInFront(): boolean {
  const navigation = useNavigation()
  const [isInFront, setInFront] = useState(() => navigation.isFocused())
  useEffect(() => {
    let forget = () => {}
    let told = isInFront
    const tell = () => {
      const now = navigation.isFocused()
      // React would remember even the same again, and draw for it later.
      if (now !== told) setInFront(now)
      told = now
    }
    const follow = () => {
      forget()
      forget = afterFrame(tell)
    }
    const stops = [navigation.addListener('focus', follow), navigation.addListener('blur', follow)]
    return () => {
      forget()
      for (const stop of stops) stop()
    }
  }, [navigation])
  return isInFront
}

/**
 * Whether the screen around is the one in front; what stands outside of screens always is. Only while it `matters`:
 * nothing is drawn for it otherwise.
 */
export function useIsScreenInFront(matters = true): boolean {
  const navigation = useContext(NavigationContext)
  return useSyncExternalStore(
    changed => {
      const stops = [
        navigation?.addListener('focus', changed),
        navigation?.addListener('blur', changed),
      ]
      return () => {
        for (const stop of stops) stop?.()
      }
    },
    () => matters && (navigation?.isFocused() ?? true),
  )
}

/** What goes on while the screen is in front and `isWanted`, from then on. Nothing is drawn anew for it. */
export function useWhileInFront(effect: EffectCallback, isWanted = true) {
  const begin = useEffectEvent(effect)
  useFocusEffect(
    useCallback(() => {
      if (!isWanted) return
      let end: ReturnType<typeof effect>
      const forget = afterFrame(() => {
        end = begin()
      })
      return () => {
        forget()
        end?.()
      }
    }, [isWanted]),
  )
}
