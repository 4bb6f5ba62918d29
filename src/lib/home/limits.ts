/**
 * Caps home rooms at three, as one shared number.
 */
export const MAX_HOME_ROOMS = 3
