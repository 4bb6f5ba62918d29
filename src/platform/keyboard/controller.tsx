import {useFocusEffect} from '@react-navigation/native'
import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
} from 'react'
import {afterFrame} from '@/base/after-frame'
import {KeyboardProvider, useKeyboardController} from './views'

interface RefCount {
  incrementRefCount(): void
  decrementRefCount(): void
}

const nobody: RefCount = {incrementRefCount() {}, decrementRefCount() {}}

const KeyboardControllerRefCountContext = createContext(nobody)
KeyboardControllerRefCountContext.displayName = 'KeyboardControllerRefCountContext'

/** The keyboard moves the content only while somebody under this provider asks for it. */
export function KeyboardControllerProvider({children}: {children: ReactNode}) {
  return (
    <KeyboardProvider enabled={false} preload={false}>
      <RefCountProvider>{children}</RefCountProvider>
    </KeyboardProvider>
  )
}

function RefCountProvider({children}: {children: ReactNode}) {
  const {setEnabled} = useKeyboardController()
  const count = useRef(0)
  // One value for good: a new one would make every user count itself out and in again.
  const value = useMemo(() => {
    const tell = () => setEnabled(count.current > 0)
    return {
      incrementRefCount() {
        count.current++
        tell()
      },
      // Not in the frame that shows the next page, which may ask for it as well.
      decrementRefCount() {
        count.current--
        afterFrame(tell)
      },
    }
  }, [setEnabled])
  return (
    <KeyboardControllerRefCountContext value={value}>{children}</KeyboardControllerRefCountContext>
  )
}

function useCounting(enabled: boolean) {
  const {incrementRefCount, decrementRefCount} = useContext(KeyboardControllerRefCountContext)
  return useCallback(() => {
    if (!enabled) return
    incrementRefCount()
    return decrementRefCount
  }, [enabled, incrementRefCount, decrementRefCount])
}

/** While the calling component is mounted, with `enabled`. */
export function useEnableKeyboardController(enabled: boolean) {
  const counting = useCounting(enabled)
  useEffect(counting, [counting])
}

/** While the calling screen is in front, with `enabled`. */
export function useEnableKeyboardControllerScreen(enabled: boolean) {
  useFocusEffect(useCounting(enabled))
}
