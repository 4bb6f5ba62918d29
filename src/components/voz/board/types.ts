/** Who sits at a seat. */
export interface VozFace {
  name: string
  avatar?: string
  /** The seat's own colour. */
  colour: string
}
