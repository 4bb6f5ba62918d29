import {createContext, useContext, useEffect, useRef, useState} from 'react'

/** Asks first, and goes on to what was wanted when the answer is yes. */
export type LeaveGuard = (go: () => void) => void

/** What a screen inside the studio may change on the header above it. */
export interface HeaderActionsSetter {
  setTitle: (title: string | null) => void
  setBackHandler: (handler: (() => void) | null) => void
  setHideTabs: (hide: boolean) => void
  setBg: (color: string | null) => void
  /** Stands before every way out of the screen that the studio itself has. */
  setGuard: (guard: LeaveGuard | null) => void
}

const nobody: HeaderActionsSetter = {
  setTitle() {},
  setBackHandler() {},
  setHideTabs() {},
  setBg() {},
  setGuard() {},
}

const HeaderActionsSetterContext = createContext(nobody)
HeaderActionsSetterContext.displayName = 'HeaderActionsSetterContext'
export const HeaderActionsSetterProvider = HeaderActionsSetterContext.Provider

/** Lends a value to the header for as long as the screen is there. */
function useLent<T>(lend: (value: T) => void, value: T, reset: T) {
  useEffect(() => {
    lend(value)
    return () => lend(reset)
  }, [lend, value, reset])
}

const useSetter = () => useContext(HeaderActionsSetterContext)

/**
 * For screens whose studio draws their head; the app's draw their own, and lend only their guard. So are
 * `useSetHeaderBackHandler`, `useHideHubTabs` and `useSetHeaderBg`.
 */
export const useSetHeaderTitle = (title: string | null) =>
  useLent(useSetter().setTitle, title, null)

export const useSetHeaderBackHandler = (handler: (() => void) | null) =>
  useLent(useSetter().setBackHandler, handler, null)

export const useHideHubTabs = (hide: boolean) => useLent(useSetter().setHideTabs, hide, false)

export const useSetHeaderBg = (color: string | null) => useLent(useSetter().setBg, color, null)

export function useSetLeaveGuard(guard: LeaveGuard | null) {
  const latest = useRef(guard)
  useEffect(() => {
    latest.current = guard
  })
  const [lasting] = useState((): LeaveGuard => go => (latest.current ? latest.current(go) : go()))
  useLent(useSetter().setGuard, guard && lasting, null)
}
