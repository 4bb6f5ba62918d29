import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake'
import {setBackgroundColorAsync} from 'expo-system-ui'

let asked = 0
let held = 0

/** The screen stays on until what this gives is called. */
export function keepAwake(): () => void {
  const tag = `awake ${++asked}`
  held++
  void activateKeepAwakeAsync(tag).catch(() => {})
  return () => {
    held--
    void deactivateKeepAwake(tag).catch(() => {})
  }
}

export const isKeptAwake = () => held > 0

/** The colour of the window behind the app, which shows as screens turn and where the system has bars. */
export const setWindowColor = (color: string): Promise<void> => setBackgroundColorAsync(color)
