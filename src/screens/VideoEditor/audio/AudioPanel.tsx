/**
 * Renders nothing, so it takes no space in a layout.
 */
export const AudioPanel = () => null
