import type {RefObject} from 'react'

/** A phone has no wheel. */
export function useWheel(_view: RefObject<unknown>, _onTurn: (deltaY: number) => void) {}
