/**
 * Returns null: no controls are drawn and no props are read.
 */
export const FormatPanel = () => null
