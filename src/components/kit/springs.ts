/** For what grows or shrinks by a few points: it rests as soon as nobody can see it move, and not a second later. */
export const SMALL_SPRING = {mass: 1, energyThreshold: 1e-4}
