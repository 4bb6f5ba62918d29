/** The card in which people wait for a match, in points. */
export const WAIT = {
  top: 10,
  foot: 10,
  pad: 16,
  gap: 8,
  headGap: 20,
  fade: 22,
  start: 46,
  invite: 40,
}

/** What its lines take. */
export const FIRST_LOOK = {
  rule: 47,
  board: 47,
  atyar: 40,
  sideHead: 40,
  sides: 89,
  sideFirst: 78,
  watch: 30,
}

export const WAIT_LINES = {ios: {title: 24, code: 36}, android: {title: 27.5, code: 41}}

/**
 * The height that is left for the rows. For a card that is laid out by sums; the app's own lays itself out.
 * So is `firstLook`.
 */
export const rowsRoom = ({
  height,
  top = 0,
  bottom = 0,
}: {
  height: number
  top?: number
  bottom?: number
}) => height - (top + WAIT.top) - Math.max(WAIT.foot, bottom) - 2 * WAIT.pad - WAIT.gap - WAIT.start

interface Lines {
  /** Code and invite stand below each other. */
  wrapped?: boolean
  board?: boolean
  atyar?: boolean
}

/** How far down each line of the card ends. */
export function firstLook(
  platform: keyof typeof WAIT_LINES,
  {wrapped = false, board = true, atyar = false}: Lines = {},
) {
  const {gap, invite} = WAIT
  const {title, code} = WAIT_LINES[platform]
  const head = wrapped ? code + gap + invite : Math.max(code, invite)
  const rule = title + gap + head + gap + FIRST_LOOK.rule
  const boardEnd = board ? rule + gap + FIRST_LOOK.board : rule
  const atyarEnd = atyar && !board ? boardEnd + gap + FIRST_LOOK.atyar : boardEnd
  return {
    rule,
    board: boardEnd,
    atyar: atyarEnd,
    sidesHead: atyarEnd + gap + FIRST_LOOK.sideHead,
    sidesFirst: atyarEnd + gap + FIRST_LOOK.sideFirst,
    all: atyarEnd + gap + FIRST_LOOK.sides + gap + FIRST_LOOK.watch,
  }
}
