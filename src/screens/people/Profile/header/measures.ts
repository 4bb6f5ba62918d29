/** The picture, and the ground that parts it from the banner. */
export const AVATAR = 88
export const RING = 3
