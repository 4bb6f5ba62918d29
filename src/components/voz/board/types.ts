/** Who sits at a seat. */
export interface SigFace {
  name: string
  avatar?: string
  /** The seat's own colour. */
  colour: string
}
