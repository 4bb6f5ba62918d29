/**
 * Draws nothing, and changes no state when it is mounted.
 */
export const SpeedPanel = () => null
