/** The marks that lie under pieces. */

/** The ring of a piece that may move, in centimetres of the board, and how large it breathes. */
export const MOVABLE_RING = {w: 4.8, h: 2.4, breath: 1.04}

/** The ring of a piece's owner, as fractions of the sprite's square. */
export const OWNER_RING = {w: 0.62, h: 0.17, line: 0.035}

/** The dot that stands for it on large boards: of the piece's own square, and where it lies. */
export const OWNER_DOT = {size: 0.16, y: 1.02}

/** Boards with so many holes have no room for rings. */
export const DOTS_FROM = 16
