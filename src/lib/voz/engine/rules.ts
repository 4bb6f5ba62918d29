/** How a match is played. Edition 2 reads only what its comments say. */
export interface SigRules {
  preset: string
  /** Absent or 1, or 2. */
  edition?: 1 | 2
  /** Holes in a row, and pieces of a team. Both editions. */
  holes: number
  /** Edition 1: no kill on a corner. */
  safeCorners: boolean
  /** Edition 1: no kill on the mover's own home row. */
  ownHomeSafe: boolean
  /** Edition 1: a kill in the house needs a move of 2, needs tlab, or is free. */
  enemyHome: 'two' | 'tlab' | 'free'
  /** Edition 1: in the house pieces move and kill only with a 2. */
  hmarHouse: boolean
  /** A move may pass over pieces of its own team. Both editions. */
  jumpOwn: boolean
  /** Both editions. */
  bagraFrees: number
  /** Both editions. */
  hajbaFrees: number
  /** Edition 1: the frees of a hajba wait for the end of the chain. */
  hajbaBanked: boolean
  /** Edition 1: what an opening bagra or hajba frees when fewer than eight sticks were thrown. */
  openAllSame: number
  /** A donkey that begins a turn is a 2. Both editions. */
  firstDonkeyMoves: boolean
  /** Once the teams can't meet any more comes a last stage. Both editions. */
  atyar: boolean
  /** The end is decided by counting the living pieces, or by a duel of throws. Both editions. */
  endgame: 'count' | 'duel'
  /** Edition 1: both sides start open, each with its front piece freed. */
  openStart: boolean
  /** Edition 1: the first piece of a side to enter the house kills where it lands. */
  firstEntry: boolean
  /** Edition 1: a side throws seven sticks until it opens. */
  sevenStart: boolean
  /** Edition 2: every piece starts free. */
  sharib?: boolean
  /** Edition 2: a team's seats play one after another, and a piece in the house may walk on. */
  oct31?: boolean
  /** The rules that tables of every region share. The tables read it. */
  universal: boolean
}

const TAGANT: SigRules = {
  preset: 'tagant',
  holes: 12,
  safeCorners: true,
  ownHomeSafe: false,
  enemyHome: 'two',
  hmarHouse: false,
  jumpOwn: true,
  bagraFrees: 2,
  hajbaFrees: 4,
  hajbaBanked: false,
  openAllSame: 2,
  firstDonkeyMoves: true,
  atyar: true,
  endgame: 'duel',
  openStart: false,
  firstEntry: false,
  sevenStart: true,
  universal: true,
}

/** The small board: the house belongs to the donkey, and the living pieces are counted. */
const ADRAR: SigRules = {
  ...TAGANT,
  preset: 'adrar',
  holes: 10,
  hmarHouse: true,
  hajbaBanked: true,
  endgame: 'count',
}

/** The complete rules of a preset with others laid over them. "adrar" has its own board. */
export function rulesFor(preset: string, overrides: Partial<SigRules> = {}): SigRules {
  if (preset === 'adrar') return {...ADRAR, ...overrides, preset, holes: ADRAR.holes}
  return {...TAGANT, ...overrides, preset: TAGANT.preset}
}
