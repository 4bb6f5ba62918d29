/** Of an agent, an office or a zone, and of the commune where it lies. */
export const LONGEST_PLACE_NAME = 100
