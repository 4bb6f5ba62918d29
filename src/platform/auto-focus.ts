import type {RefObject} from 'react'

interface Focusable {
  focus(): void
}

/** The phone's own `autoFocus` is all that it takes here. */
export function useAutoFocus(
  _field: RefObject<Focusable | null> | null | undefined,
  _wanted: boolean,
) {}
