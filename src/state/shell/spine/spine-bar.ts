import {get, write} from '@/state/persisted'

/** The spine bar is always there. What was stored about it is kept for the versions that read it. */
export const useSpineBarEnabled = () => true

/** For an edition without the bar; the app always has it. */
export function setSpineBarEnabled(enabled: boolean) {
  write('spineBar', {...get('spineBar'), enabled}).catch(() => {})
}
