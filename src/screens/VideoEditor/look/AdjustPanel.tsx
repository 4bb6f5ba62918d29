/**
 * Renders nothing and takes no props.
 */
export const AdjustPanel = () => null
