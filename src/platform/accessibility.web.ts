import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'
import {preview} from './preview'

const query =
  typeof window === 'undefined' ? undefined : window.matchMedia('(prefers-reduced-motion: reduce)')

if (query) {
  preview.reduceMotion.set(query.matches)
  query.addEventListener('change', event => preview.reduceMotion.set(event.matches))
}

export function isReducedMotion(): boolean {
  return preview.reduceMotion.get()
}

const watch = (store: typeof preview.reduceMotion) => (listener: (on: boolean) => void) => {
  listener(store.get())
  return store.subscribe(listener)
}

export const watchReduceMotion = watch(preview.reduceMotion)
export const watchScreenReader = watch(preview.screenReader)

export function announce(text: string) {
  preview.announced.push(text)
}

/** A button that is busy with what it opens has let go of the focus by then. */
const JUST_NOW_MS = 1000
let left: {control: HTMLElement; at: number} | undefined
if (typeof document !== 'undefined') {
  document.addEventListener('focusout', ({target}) => {
    left = {control: target as HTMLElement, at: Date.now()}
  })
}

export function markFocus() {
  const now = document.activeElement
  const wasLeft = left && Date.now() - left.at < JUST_NOW_MS ? left.control : undefined
  const control = now && now !== document.body ? (now as HTMLElement) : wasLeft
  return () => {
    // A field would open the keyboard, and whoever has the focus by now keeps it.
    if (control?.matches('input, textarea') || document.activeElement !== document.body) return
    control?.focus({preventScroll: true})
  }
}

export function focusReader(view: RefObject<HostInstance | null>) {
  const element = view.current as unknown as HTMLElement | null
  if (!element) return
  const before = document.activeElement as HTMLElement | null
  // A field in it that has taken the focus already keeps it.
  if (element.contains(before)) return
  element.focus?.({preventScroll: true})
  giveBack(element, before)
}

export function keepReader(view: RefObject<HostInstance | null>) {
  if (document.activeElement === document.body) focusReader(view)
}

/** As on the phone, the focus goes back to the control that opened a view once that view is gone. */
function giveBack(view: HTMLElement, control: HTMLElement | null) {
  const observer = new MutationObserver(() => {
    if (view.isConnected) return
    observer.disconnect()
    if (document.activeElement === document.body) control?.focus?.({preventScroll: true})
  })
  observer.observe(document.body, {childList: true, subtree: true})
}
