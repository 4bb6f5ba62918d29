import {preview} from './preview'

export function keepAwake(): () => void {
  preview.awake++
  return () => {
    preview.awake--
  }
}

export const isKeptAwake = () => preview.awake > 0

/** A page has no window of its own. */
export const setWindowColor = async (_color: string): Promise<void> => {}
