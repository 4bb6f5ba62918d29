import {useIsLanguageRTL} from '@/state/preferences/languages'

/** Whether the app's language is written from right to left: every row with a reading order asks. */
export const useRTL = (): boolean => useIsLanguageRTL()
