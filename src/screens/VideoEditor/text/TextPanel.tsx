/**
 * Renders nothing: it has no input, output or effects.
 */
export const TextPanel = () => null
