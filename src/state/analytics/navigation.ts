import {createSlot} from '@/base/slot'

/** The focused screen's name, which the navigator knows. */
export const readScreen = createSlot<[], string | undefined>('readScreen', undefined)

/** Nothing before the navigator is ready. */
export function getNavigationMetadata(): {currentScreen: string} | undefined {
  const currentScreen = readScreen()
  return currentScreen ? {currentScreen} : undefined
}
