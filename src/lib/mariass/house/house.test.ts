/*
 * Checks the house players from the bottom up: cards as bits, the rule of thumb, play-outs, what a
 * table reveals, sampled deals, then wrong cards, bids and whole matches. Most cases set up a
 * position with `moment` or walk through a match with `playMatch`, turn it into one seat's view
 * and put a question to the house code. Where chance matters to a choice, a seeded generator or a
 * constant draw is passed in, so that the expected answer is fixed.
 */
import {describe, expect, test} from 'vitest'
import {rng} from '@/lib/games/random'
import {type Card, suitOf} from '../deck'
import {apply, newMatch} from '../engine'
import {legalBids, sleepingCard} from '../open'
import {next, SEATS, type Seat} from '../seats'
import {playMatch} from '../testing'
import {type Call, legalCards, type MariassPlay} from '../tricks'
import type {MariassHand, MariassRules, MariassState, MariassTrick} from '../types'
import {viewFor} from '../view'
import {chooseBid, chooseCard, chooseEmji} from './house'
import {NOTICE_CHANCE} from './levels'
import {playOut, simFrom} from './play-out'
import {legalSet, policy} from './policy'
import {noticesWrongCard, provenViolations} from './proof'
import {readTable} from './reading'
import {completeSample, sampleHands, unseenCards} from './sampling'

/**
 * The filter drops blank pieces, so a text without cards gives an empty hand and not one blank
 * card.
 */
const cards = (text: string) => text.split(' ').filter(Boolean) as Card[]
/**
 * Seats run on from the leader: with leader 3, 'AH 8H' is AH from seat 3 and 8H from seat 0.
 */
const playsFrom = (leader: Seat, text: string): MariassPlay[] =>
  cards(text).map((card, at) => ({seat: next(leader, at), card}))

/** A moment of a hand that seat 0 has bid; the seat after the trick's last card is on turn. */
function moment(
  call: Call,
  hands: string[],
  {
    leader = 0 as Seat,
    trick = '',
    tricks = [] as string[],
    rules = {} as Partial<MariassRules>,
  } = {},
): MariassState {
  // A real new match supplies the fields that a moment does not set itself.
  const {state} = newMatch(rules, 1)
  const laid = playsFrom(leader, trick)
  const hand: MariassHand = {
    ...state.hand,
    contract: {call, bidder: 0, doubled: false, doubledBy: null},
    fullDeal: true,
    stock: [],
    hands: hands.map(cards),
    leader,
    turn: next(leader, laid.length),
    trick: laid,
    tricks: tricks.map(
      (text): MariassTrick => ({leader: 0, plays: playsFrom(0, text), winner: 0, points: 0}),
    ),
  }
  return {...state, phase: 'playing', hand}
}

/**
 * Passed as the source of chance where no draw may happen: a single call fails the test.
 */
const never = () => {
  throw new Error('drawn')
}

test('cards as bits obey the same rules as cards as texts', () => {
  // The index of each rule set is also the seed of its match.
  const modes = [{}, {partnerMasterFree: false}, {underTrump: false}, {mode: 'turnike'}] as const
  let sleeping = 0
  modes.forEach((rules, seed) => {
    playMatch({rules, seed}, {levels: ['easy', 'easy'], sly: true}, state => {
      const {hand, phase} = state
      if (phase !== 'playing') return
      // The table gets the true hands of all four seats, not a sample, so the legal cards of each
      // can be compared.
      const table = simFrom(viewFor(state, hand.turn), hand.hands, hand.contract!)
      if (sleepingCard(hand)) sleeping++
      // Seats that have yet to play are all asked about the trick as it lies now, as if each were
      // on turn. That checks more positions than the match itself reaches.
      for (let place = hand.trick.length; place < 4; place++) {
        const seat = next(hand.leader, place)
        const {call} = hand.contract!
        const own = hand.hands[seat]
        const legal = legalCards(own, hand.trick, call, seat, state.rules, sleepingCard(hand))
        const bits = legalSet(table, seat, table.trick)
        // The bits are turned back into cards in the order of the hand, so `legalCards` must keep
        // that order as well.
        expect(own.filter(card => table.ranking.bits[card] & bits)).toEqual(legal)
      }
    })
  })
  // Without this the test could pass although no sleeping card ever came up.
  expect(sleeping).toBeGreaterThan(0)
})

/** The cards of each seat, and where the hand stands. */
type Case = [what: string, hands: string[], where: Parameters<typeof moment>[2], expected: Card]

// Spades are trumps, hands are listed by seat, and the seat after the trick's last card chooses.
// For a poor trick, 9H is worth 0 and seat 2 could beat KH with AH, so seat 1 keeps KH and plays
// 7H. For a rich one, TH brings the 10 points that `RICH_TRICK` asks for, so AH is risked although
// seat 2 can trump with 7S.
test.each<Case>([
  ['feeds a partner who wins', ['', '', 'TH 9H', '7H 8C'], {trick: 'AH 8H'}, 'TH'],
  ['feeds no partner who may lose', ['', '', 'TH 9H', 'AH 8C'], {trick: 'KH 8H'}, '9H'],
  ['ducks when it loses anyway', ['', 'TH 7H', '8H 9H', '9C 8C'], {trick: 'AH'}, '7H'],
  ['takes with points when it plays last', ['', '', '', 'TH AH 9H'], {trick: 'KH 7H 8H'}, 'AH'],
  ['takes with the least trump', ['', '', '', 'JS 7S'], {trick: 'KH 7H 8H'}, '7S'],
  ['takes with the least safe card', ['', 'AH KH TH', 'QH 8H', ''], {trick: '9H'}, 'KH'],
  ['risks nothing for a poor trick', ['', 'KH 7H', 'AH 8H', ''], {trick: '9H'}, '7H'],
  ['risks a card for a rich trick', ['', 'AH 7H', '7S 8C', ''], {trick: 'TH'}, 'AH'],
  ['draws trumps when it has bid', ['JS 7S AH', '8S 9H KD', '', ''], {}, 'JS'],
  ['leads a master once trumps are gone', ['JS 7S AH', '8H 9H KD', '', ''], {}, 'AH'],
  ['keeps a ten below its ace', ['TH 9H 8D', 'AH AD 7C', '', ''], {}, '8D'],
])('the rule of thumb %s', (_, hands, where, expected) => {
  const state = moment('S', hands, where)
  const {hand} = state
  const table = simFrom(viewFor(state, hand.turn), hand.hands, hand.contract!)
  expect(policy(table, hand.turn)).toBe(table.ranking.bits[expected])
})

test('a play-out starts with the card that is asked about', () => {
  // Six finished tricks leave two to play, as a play-out stops at the eighth.
  const state = moment('S', ['JS 7H', 'AH 8C', '8H 9C', '9H 7C'], {tricks: Array(6).fill('')})
  const table = simFrom(viewFor(state, 0), state.hand.hands, state.hand.contract!)
  // No opponent holds a trump, so seat 0 leads 7H and seat 1 takes 11 with AH. JS then wins the
  // last trick for 20 and the 10 that come with it.
  expect(playOut(table).raw).toEqual([20 + 10, 11])
  // With JS forced first it earns only its 20, and AH takes the last trick for 11 and 10.
  expect(playOut(table, {seat: 0, card: 'JS'}).raw).toEqual([20, 11 + 10])
})

// A discard on hearts shows that hearts are missing, and spades too if a trump would have been
// due. In 'AH 8H 7C' the partner of seat 2 is winning, so the discard says nothing about spades
// until `partnerMasterFree` is off. The letters stand in the order in which the suits were noted.
test.each<[string, Partial<MariassRules>, Seat, string]>([
  ['AH 7C', {}, 1, 'HS'],
  ['AH 7S', {}, 1, 'H'],
  ['AH 8H 7C', {}, 2, 'H'],
  ['AH 8H 7C', {partnerMasterFree: false}, 2, 'HS'],
  ['AH 7S 7C', {}, 2, 'HS'],
  ['AH 7S 7C', {underTrump: false}, 2, 'H'],
])('%s with %o shows what seat %i lacks', (trick, rules, seat, suits) => {
  const {voids} = readTable(viewFor(moment('S', ['', '', '', ''], {trick, rules}), 0))
  expect([...voids[seat]].join('')).toBe(suits)
})

test('a sample agrees with everything the table has shown', () => {
  const random = rng(5)
  for (const mode of ['billet', 'turnike'] as const) {
    playMatch({rules: {mode}, seed: 8}, {levels: ['easy', 'easy']}, ({phase, hand, ...rest}) => {
      if (phase !== 'bidding' && phase !== 'playing') return
      for (const me of SEATS) {
        const view = viewFor({phase, hand, ...rest}, me)
        const {voids, played} = readTable(view)
        // `sampleHands` can come back without a deal; here that fails the test.
        const hands = sampleHands(unseenCards(view), random)!
        // During the bidding a sample also gives the other seats the three cards they have yet to
        // receive. The viewer's own hand stays as it is until `completeSample`.
        const each = (seat: Seat) => view.hand.counts[seat] + (phase === 'bidding' ? 3 : 0)
        for (const seat of SEATS) {
          if (seat === me) expect(hands[seat]).toEqual(view.hand.cards)
          else expect(hands[seat]).toHaveLength(each(seat))
          expect(hands[seat].filter(card => voids[seat].has(suitOf(card)))).toEqual([])
        }
        const dealt = new Set(hands.flat())
        expect(dealt.size).toBe(hands.flat().length)
        expect([...played].filter(card => dealt.has(card))).toEqual([])
        const {turned, contract} = hand
        // Once there is a contract, the turned card belongs to the bidder until it is played, so a
        // sample may put it nowhere else.
        if (turned && contract && !played.has(turned)) {
          expect(hands[contract.bidder]).toContain(turned)
        }
        if (phase !== 'bidding') continue
        // Any seat may still become the bidder, and for each of them the completed deal must use
        // all 32 cards once.
        for (const bidder of SEATS) {
          const made = {call: 'S', bidder, doubled: false, doubledBy: null} as const
          const full = completeSample(view, hands, made, random)!
          expect(new Set(full.flat()).size).toBe(32)
          expect(full[me]).toEqual(expect.arrayContaining([...view.hand.cards]))
          if (turned) expect(full[bidder]).toContain(turned)
        }
      }
    })
  }
})

describe('wrong cards', () => {
  const HANDS = ['7D', '8D', '9D', 'TD']
  // Seat 1 discards on hearts, and has one after all.
  const proven = moment('S', HANDS, {tricks: ['AH 7C 8H 9H', 'KC TH 8C 9C']})
  // Here seat 1 plays TC where the other moment has TH, so no heart ever turns up to contradict
  // the discard.
  const unproven = moment('S', HANDS, {tricks: ['AH 7C 8H 9H', 'KC TC 8C 9C']})

  test('are proven by what a seat plays later', () => {
    expect(provenViolations(viewFor(proven, 0))).toEqual([{seat: 1, card: '7C', trick: 0}])
    // Seat 3 is the partner of seat 1 and gets nothing to call out.
    expect(provenViolations(viewFor(proven, 3))).toEqual([])
    expect(provenViolations(viewFor(unproven, 0))).toEqual([])
  })

  test('are called out by whoever notices them', () => {
    const view = viewFor(proven, 0)
    const claim = {accused: 1, card: '7C'}
    // No draw is passed in, yet the result is certain: the expert's chance is 1 and `Math.random`
    // stays below it.
    expect(chooseEmji(view, {level: 'expert'})).toEqual(claim)
    // The easy chance is 0.4, so a draw of 0.3 notices the card and 0.5 misses it.
    expect(chooseEmji(view, {level: 'easy', random: () => 0.3})).toEqual(claim)
    expect(chooseEmji(view, {level: 'easy', random: () => 0.5})).toBeNull()
    const off = {...view, rules: {...view.rules, emji: false}}
    expect(chooseEmji(off, {level: 'expert'})).toBeNull()
  })

  test("are noticed or not by the match's seed alone", () => {
    // Goes through BigInt because the product of two 32-bit numbers can exceed what a number holds
    // exactly, which would spoil the low 32 bits that are kept.
    const product = (a: number, b: number) => Number((BigInt(a) * BigInt(b)) & 0xffffffffn)
    // Bitwise operators give signed results; the shift reads them as unsigned again.
    const word = (bits: number) => bits >>> 0
    let noticed = 0
    for (let seed = 0; seed < 400; seed++) {
      // The mixing is worked out here independently of the house code, so a change to its formula
      // shows up as different outcomes for the same seeds.
      let h = word(seed ^ 1540483477)
      h = product(word(h ^ 3), 2246822507)
      h = product(word(h ^ (1 * 4 + 2 + 3)), 3266489909)
      // The two characters of the card become one number: 'TD' is 84 * 256 + 68 = 21572.
      h = product(word(h ^ ('T'.charCodeAt(0) * 256 + 'D'.charCodeAt(0))), 668265263)
      const expected = rng(word(h ^ (h >>> 15)))() < NOTICE_CHANCE.normal
      const facts = {seed, hand: 2, watcher: 1, accused: 2, card: 'TD'} as const
      expect(noticesWrongCard('normal', facts)).toBe(expected)
      expect(noticesWrongCard('expert', facts)).toBe(true)
      if (expected) noticed++
    }
    // One digit of precision allows a difference below 0.05, so more than 280 and fewer than 320
    // of the 400 must be noticed.
    expect(noticed / 400).toBeCloseTo(NOTICE_CHANCE.normal, 1)
  })

  const SLY = {level: 'normal', sly: true} as const
  // The only heart in seat 1's hand is its only legal card, and the constant draw decides the
  // slip: 0 is within `SLY_SLIP`, 0.5 is not. In the first case TH is worth 10 and would fall to
  // AH, so 7C goes down instead; AD is no substitute because it has points.
  test.each<[string, string, {trick?: string; rules?: object; leader?: Seat}, number, Card]>([
    ['an opponent wins', 'TH 7C AD', {trick: 'AH'}, 0, '7C'],
    ['the chance is missed', 'TH 7C AD', {trick: 'AH'}, 0.5, 'TH'],
    ['nothing worthless is at hand', 'TH AC AD', {trick: 'AH'}, 0, 'TH'],
    ['the card is worth little', 'KH 7C AD', {trick: 'AH'}, 0, 'KH'],
    ['the partner wins', 'TH 7C AD', {trick: 'AH 8H', leader: 3}, 0, 'TH'],
    ['wrong cards are refused', 'TH 7C AD', {trick: 'AH', rules: {emji: false}}, 0, 'TH'],
  ])('are planted by a sly player, or not: %s', (_, own, where, draw, expected) => {
    const state = moment('S', ['7D 8D', own, '8C 9C TC', '9D TD KD'], where)
    expect(chooseCard(viewFor(state, 1), {...SLY, random: () => draw})).toBe(expected)
  })
})

describe('a house player', () => {
  test('plays the only card and makes the only bid without a draw', () => {
    const state = moment('S', ['7D 8D', 'TH 7C', '8C 9C', '9D TD'], {trick: 'AH'})
    expect(chooseCard(viewFor(state, 1), {level: 'expert', random: never})).toBe('TH')
    const view = viewFor(newMatch({}, 1).state, 0)
    expect(chooseBid(view, ['pass'], {level: 'expert', random: never})).toBe('pass')
  })

  test.each([
    ['bids on a strong suit', 'JS 9S AS TS AH', [], /^S$/],
    ['passes with nothing', '7S 8H 9D QC 8C', [], /^pass$/],
    ['leaves the contract to its partner', 'JS 9H KD QC 8C', ['S', 'pass'], /^pass$/],
    ['doubles a call that fails', 'JS 9S AS TS AH', ['pass', 'S'], /^double$/],
  ] as const)('%s', (_, own, calls, expected) => {
    let {state} = newMatch({}, 4)
    // The calls go through `apply`, so turn and highest bid are those of a real auction. After 'S'
    // and 'pass' the bidder's partner is on turn, after 'pass' and 'S' an opponent.
    for (const action of calls) {
      state = apply(state, {type: 'bid', seat: state.hand.bidding.turn, action}).state
    }
    const me = state.hand.bidding.turn
    const hands = state.hand.hands.map((held, seat) => (seat === me ? cards(own) : held))
    const view = viewFor({...state, hand: {...state.hand, hands}}, me)
    // Each call starts a fresh generator with the same seed; a shared one would give the second
    // choice other samples.
    const choose = () => chooseBid(view, legalBids(state, me), {level: 'expert', random: rng(1)})
    expect(choose()).toMatch(expected)
    expect(choose()).toBe(choose())
  })

  test('wins more often than one of the level below, with sides swapped', () => {
    let won = 0
    for (let seed = 0; seed < 16; seed++) {
      // The stronger level changes sides with every seed, eight matches on each, so an advantage
      // of the seats cancels out.
      const side = seed % 2
      const levels = side === 0 ? (['normal', 'easy'] as const) : (['easy', 'normal'] as const)
      if (playMatch({seed}, {levels}).state.winner === side) won++
    }
    // At least 11 of 16 are needed, where equal players would win 8 on average.
    expect(won).toBeGreaterThan(10)
  })
})
