import {logger} from '@/logger'
import {setWindowColor} from '@/platform/display'

/** The window behind the app is black behind what fills the screen, and else of the theme's ground. */
export async function setSystemUITheme(
  kind: 'lightbox' | 'theme',
  theme: {atoms: {bg: {backgroundColor: string}}},
) {
  try {
    await setWindowColor(kind === 'theme' ? theme.atoms.bg.backgroundColor : 'black')
  } catch (error) {
    logger.debug('Could not set system UI theme', {safeMessage: error})
  }
}
