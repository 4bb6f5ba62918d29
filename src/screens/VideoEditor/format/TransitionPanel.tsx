/**
 * Draws nothing and keeps no state between renders.
 */
export const TransitionPanel = () => null
