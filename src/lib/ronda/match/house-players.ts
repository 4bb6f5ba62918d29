/** Who plays for the house. */
const HOUSE = [
  'Hassan',
  'Driss',
  'Said',
  'Mokhtar',
  'Abdou',
  'Larbi',
  'Kamal',
  'Zohra',
  'Rabia',
  'Malika',
  'Touria',
  'Naima',
]

/** So many different names, as the lot draws them. */
export function housePlayers(count: number, random = Math.random): string[] {
  const left = [...HOUSE]
  const players: string[] = []
  while (players.length < count && left.length) {
    players.push(...left.splice(Math.floor(random() * left.length), 1))
  }
  return players
}
