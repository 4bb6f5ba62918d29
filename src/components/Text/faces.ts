import {useFaces} from '@/platform/faces'
import {useRTL} from '@/state/language/direction'

/** Gets the app's faces ready. For the start-up alone: no view waits for fonts of its own. */
export const DO_NOT_USE = () => useFaces(useRTL())
