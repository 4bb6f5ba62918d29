import {preview} from './preview'

export function keepAwake(): () => void {
  preview.awake++
  return () => {
    preview.awake--
  }
}

/** A page has no window of its own. */
export const setWindowColor = async (_color: string): Promise<void> => {}
