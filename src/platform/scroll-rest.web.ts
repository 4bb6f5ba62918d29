/** Wheels and keys scroll, too, and pages turn without a finger. */
export function onScrollRest(listener: () => void) {
  document.addEventListener('scrollend', listener, {capture: true, passive: true})
}
