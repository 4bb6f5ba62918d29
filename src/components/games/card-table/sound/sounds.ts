const load = {
  play: () => require('../../../../../assets/sounds/mariass/play.m4a'),
  deal: () => require('../../../../../assets/sounds/mariass/deal.m4a'),
  shuffle: () => require('../../../../../assets/sounds/mariass/shuffle.m4a'),
  gather: () => require('../../../../../assets/sounds/mariass/gather.m4a'),
  bid: () => require('../../../../../assets/sounds/mariass/bid.m4a'),
  turn: () => require('../../../../../assets/sounds/mariass/turn.m4a'),
  contract: () => require('../../../../../assets/sounds/mariass/contract.m4a'),
  emji: () => require('../../../../../assets/sounds/mariass/emji.m4a'),
  capot: () => require('../../../../../assets/sounds/mariass/capot.m4a'),
  win: () => require('../../../../../assets/sounds/mariass/win.m4a'),
  lose: () => require('../../../../../assets/sounds/mariass/lose.m4a'),
} satisfies Record<string, () => number>

export type TableSound = keyof typeof load

/** Those of which several can be heard at once have several players. */
const PLAYERS: Partial<Record<TableSound, number>> = {play: 3, deal: 4, bid: 2}

/** Each sound, as one of the app's own files, and how many players it has. */
export const SOUNDS = Object.entries(load).map(([name, source]) => ({
  name: name as TableSound,
  source,
  players: PLAYERS[name as TableSound] ?? 1,
}))
