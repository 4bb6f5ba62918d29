/** What the app store sells for this app. Its own prices replace these as soon as they are known. */
export interface CoinPack {
  id: string
  /** What the store calls it. */
  googleProductId: string
  coins: number
  bonusCoins: number
  priceUsd: number
  isBestValue?: boolean
  /** The price as the store writes it. */
  localizedPrice?: string
}

const pack = (coins: number, bonusCoins: number, priceUsd: number): CoinPack => {
  const id = `coins_${coins}`
  return {id, googleProductId: id, coins, bonusCoins, priceUsd}
}

export const COIN_PACKS: readonly CoinPack[] = [
  pack(100, 0, 0.99),
  pack(500, 25, 4.99),
  pack(1000, 100, 9.99),
  pack(2500, 375, 24.99),
  {...pack(5000, 1000, 49.99), isBestValue: true},
]

/** Tells whether something that the store sold is a pack of coins at all. */
export const COIN_PACK_BY_STORE_ID: ReadonlyMap<string, CoinPack> = new Map(
  COIN_PACKS.map(one => [one.googleProductId, one]),
)
