import type {MariassRules} from '../types'

/** Who plays for the house. */
const HOUSE = [
  'Sidi',
  'Mariem',
  'Brahim',
  'Aicha',
  'Ahmedou',
  'Khadija',
  'Moussa',
  'Fatimetou',
  'Cheikh',
  'Zeinabou',
  'Yahya',
  'Lalla',
]

/** Who of the house sits at a seat of an online table: the same for everybody there. */
export const houseNameAt = (code: string, seat: number) =>
  HOUSE[([...code].reduce((sum, sign) => sum + sign.charCodeAt(0), 0) + 5 * seat) % HOUSE.length]

export interface HouseTable {
  key: string
  host: string
  seated: readonly string[]
  mode: MariassRules['mode']
  target: number
}

export const HOUSE_TABLES: readonly HouseTable[] = [
  {key: 'sidi', host: 'Sidi', seated: ['Mariem', 'Brahim'], mode: 'turnike', target: 101},
  {key: 'aicha', host: 'Aicha', seated: ['Ahmedou'], mode: 'billet', target: 151},
  {key: 'moussa', host: 'Moussa', seated: ['Khadija', 'Cheikh'], mode: 'turnike', target: 51},
]

/** Three different players: those that are named, and others whom the lot adds. */
export function housePlayers(
  fixed: readonly string[] = [],
  random = Math.random,
): [string, string, string] {
  const players = fixed.slice(0, 3)
  while (players.length < 3) {
    const left = HOUSE.filter(name => !players.includes(name))
    players.push(left[Math.floor(random() * left.length)])
  }
  return players as [string, string, string]
}
