const ARABIC = /[\u0600-\u06ff]+/g

/** A car's plate as it is on the car: from left to right, in whatever language it is read. */
export const plateText = (plate: string) =>
  `\u2066${plate.replace(ARABIC, letters => `\u200e${letters}\u200e`)}\u2069`
