/*
 * Fills a new purse with what Amina, Youssef and Nadia own at the start: wallets, gift income,
 * payout requests, coin purchases and tiers. The tables hold names and ages in days, which
 * seedPurse turns into DIDs and timestamps. Wallet totals are written out by hand and not summed
 * from the tables, so a change in one needs the same change in the other.
 */
import {didOf} from '../../world/identities'
import type {DiamondRequest, Purse, Tier} from './purse'

const DAY = 24 * 3600_000
/**
 * Counted back from now, so the seeded entries keep their age on whatever day the sandbox starts.
 */
const daysAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString()

const REQUESTS: [
  status: DiamondRequest['status'],
  diamonds: number,
  days: number,
  adminNotes?: string,
][] = [
  ['completed', 4000, 96],
  ['rejected', 1500, 61, 'The PayPal account did not take the money. Your diamonds are back.'],
  ['processing', 1200, 6],
  ['approved', 1000, 3],
  ['pending', 1000, 1],
]

/** All that the two creators below have earned so far. */
const INCOME: [to: string, by: string, diamonds: number, days: number][] = [
  ['amina', 'lea', 3200, 120],
  ['amina', 'youssef', 2400, 60],
  ['amina', 'hugo', 2100, 34],
  ['amina', 'salma', 1800, 21],
  ['amina', 'samir', 900, 9],
  ['amina', 'leila', 420, 5],
  ['amina', 'lea', 180, 2],
  ['amina', 'kenza', 100, 0],
  ['nadia', 'amina', 640, 15],
]

/**
 * Cheapest first: the id and the tier key are left out here because they are made from the
 * position.
 */
const NADIA: Omit<Tier, 'id' | 'tier'>[] = [
  {
    name: 'Supporter',
    priceUsd: 2.99,
    badgeColor: '#E0245E',
    features: ['A badge beside your name', 'One photo a month that nobody else sees'],
  },
  {
    name: 'Super Fan',
    priceUsd: 4.99,
    badgeColor: '#F5A623',
    features: [
      'All that supporters get',
      'The maps to where the pictures were taken',
      'My presets',
    ],
  },
  {
    name: 'VIP',
    priceUsd: 9.99,
    badgeColor: '#7B61FF',
    features: [
      'All that super fans get',
      'A print each season, signed and packed flat',
      'Your questions first, in every live stream',
      'The raw files of one picture a month',
      'A walk through Marrakech before sunrise, when you are here, with mint tea afterwards',
      'My honest opinion of your pictures',
      'My kind opinion of your pictures',
      'Your name in the next book, spelled right',
    ],
  },
]

/** Who owns what before the sandbox starts. */
export function seedPurse(purse: Purse) {
  const amina = didOf('amina')
  // 11,100 is the sum of Amina's eight rows in INCOME. The wallet that walletOf returns is the
  // stored one, so assigning to it is enough.
  Object.assign(purse.walletOf(amina), {coins: 340, diamonds: 2400, totalEarnedDiamonds: 11_100})
  for (const [to, by, diamonds, days] of INCOME) {
    purse.income.push({to: didOf(to), by: didOf(by), diamonds, at: daysAgo(days)})
  }
  purse.settings.set(amina, {
    paymentMethod: 'paypal',
    paymentDetails: {email: 'amina@clay.example'},
  })
  for (const [status, diamondsAmount, days, adminNotes] of REQUESTS) {
    // The id comes from the status, so a second row with the same status would share its id. At
    // 0.005 dollars a diamond, 4000 diamonds make 20 dollars.
    purse.requests.add(amina, {
      id: `request-${status}`,
      status,
      diamondsAmount,
      usdAmount: diamondsAmount * 0.005,
      adminNotes,
      createdAt: daysAgo(days),
    })
  }
  for (const [coins, priceUsd, days] of [
    [525, 4.99, 70],
    [100, 0.99, 12],
  ]) {
    // Unique as long as no two purchases have the same age.
    const id = `coins-${days}`
    purse.coinPurchases.add(amina, {id, coins, priceUsd, createdAt: daysAgo(days)})
  }
  Object.assign(purse.walletOf(didOf('youssef')), {coins: 120})
  Object.assign(purse.walletOf(didOf('nadia')), {diamonds: 640, totalEarnedDiamonds: 640})
  // Counted from one: Super Fan, second in the list, becomes nadia-2 with the key tier_2.
  purse.tiers.set(
    didOf('nadia'),
    NADIA.map((tier, at) => ({...tier, id: `nadia-${at + 1}`, tier: `tier_${at + 1}`})),
  )
}
