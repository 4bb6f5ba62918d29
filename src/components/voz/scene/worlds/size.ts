/** The box in which every world is drawn, and the line where its floor begins. */
export const VW = 1000
export const VH = 460
export const FLOOR = 300
