import type {Currency, LookSlot, Purse, PurseCatalog} from './purse'

/** A purse that lives as long as the page, for working on the games without a backend. */
let purse: Purse = {
  chips: 1200,
  daily: {ready: true, step: 2, amounts: [100, 150, 200, 300, 400, 600, 1000]},
  equipped: {cardBack: 'back.classic', felt: 'felt.green', frame: 'frame.none'},
  owned: ['back.classic', 'felt.green', 'frame.none'],
}

export const MOCK_CATALOG: PurseCatalog = {
  items: [
    {id: 'back.royal', slot: 'cardBack', chips: 800, coins: 80},
    {id: 'felt.royal', slot: 'felt', chips: 600, coins: 60},
    {id: 'frame.gold', slot: 'frame', chips: 2000, coins: 200},
  ],
  stakes: [0, 100, 500, 2000, 10_000],
}

const change = (next: Partial<Purse>) => {
  purse = {...purse, ...next}
  return {purse, levels: null}
}

export const mockPurse = () => purse

export function mockClaimDaily() {
  const {daily} = purse
  const gift = daily?.ready ? daily.amounts[daily.step] : 0
  const done = daily && {...daily, ready: false, nextAt: Date.now() + 86_400_000}
  return {...change({chips: purse.chips + gift, daily: done}), gift}
}

export const mockExchange = (coins: number) => change({chips: purse.chips + coins * 10})

export function mockBuy(item: string, currency: Currency) {
  const price = MOCK_CATALOG.items.find(({id}) => id === item)?.chips ?? 0
  const chips = currency === 'chips' ? purse.chips - price : purse.chips
  return change({chips, owned: [...(purse.owned ?? []), item]})
}

export const mockEquip = (slot: LookSlot, item: string) =>
  change({equipped: {...purse.equipped, [slot]: item}})

export const mockLocal = (won: boolean) => ({
  ...change({chips: purse.chips + (won ? 50 : 10)}),
  applied: true,
})
