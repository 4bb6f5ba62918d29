/** Where the next opened view grows from, in the window. */
export interface MorphOrigin {
  x: number
  y: number
  width: number
  height: number
}

let origin: MorphOrigin | null = null

export function setMorphOrigin(next: MorphOrigin | null) {
  origin = next
}

/** An origin serves once. */
export function takeMorphOrigin() {
  const taken = origin
  origin = null
  return taken
}
