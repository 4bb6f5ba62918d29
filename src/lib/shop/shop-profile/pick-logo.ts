import {pickPhoto} from '@/lib/media/picker'

const LOGO_WIDTH = 800

/** The address of a chosen and uploaded logo; null when somebody changes their mind. */
export const pickLogo = () => pickPhoto('library', [1, 1], LOGO_WIDTH)
