import type {ScrollHandlers} from 'react-native-reanimated'

/** A list on the phone tells by itself when a finger takes it, lets it go, and when it has come to rest. */
export const useDragMoments = (_handlers: ScrollHandlers<Record<string, unknown>>): object => NONE

const NONE = {}
