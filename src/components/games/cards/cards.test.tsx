/*
 * Renders cards and reads the SVG that comes out. The path of a suit serves as the mark to look
 * for: counting it checks a face, and its absence shows that a back gives nothing away. The last
 * test puts the whole deck on one page, where gradients and clips must not share ids.
 */
import {render} from '@testing-library/react'
import {expect, test} from 'vitest'
import {backLook} from '@/lib/games/look/looks'
import {SUIT_PATH} from '@/lib/games/look/suits'
import {SUIT_INK} from '@/lib/games/look/table'
import {DECK, RANK_LABEL, rankOf, suitOf} from '@/lib/mariass/deck'
import {LooksContext} from '@/state/games/looks-context'
import {PlayingCard} from './PlayingCard'

/**
 * The index stands in two corners and brings a pip each.
 */
const IN_CORNERS = 2

test('each card shows as many pips of its suit as it counts, in the ink of the suit', () => {
  for (const card of DECK) {
    const {container, unmount} = render(<PlayingCard card={card} width={44} />)
    const label = RANK_LABEL[rankOf(card)]
    const suit = suitOf(card)
    const pips = [...container.querySelectorAll('path')].filter(
      path => path.getAttribute('d') === SUIT_PATH[suit],
    )
    // A label that is no number gives NaN, so 1 is expected: the large pip of an ace, or the one
    // on a court card's shirt.
    expect(pips.length - IN_CORNERS, card).toBe(Number(label) || 1)
    expect(new Set(pips.map(pip => pip.getAttribute('fill'))), card).toEqual(
      new Set([SUIT_INK[suit]]),
    )
    unmount()
  }
})

test('a card that lies face down tells nothing, and wears the back that is chosen at once', () => {
  const table = (id?: string) => (
    <LooksContext.Provider value={id ? {back: backLook(id)} : undefined}>
      <PlayingCard width={44} />
      <PlayingCard card="AS" width={44} faceDown />
    </LooksContext.Provider>
  )
  const {container, rerender} = render(table())
  const drawn = () => [...container.querySelectorAll('svg')].map(svg => svg.innerHTML)
  const classic = drawn()
  // Spades, because the card given face down is the ace of spades.
  expect(classic.join()).not.toContain(SUIT_PATH.S)
  // Neither card gets new props here, so the new back has to reach them through the context, past
  // memo.
  rerender(table('back.royal'))
  for (const [index, back] of drawn().entries()) {
    expect(back).toContain('cb-b')
    expect(back).not.toBe(classic[index])
    expect(back).not.toContain(SUIT_PATH.S)
  }
})

test('every court card finds its own gold', () => {
  const {container} = render(DECK.map(card => <PlayingCard key={card} card={card} width={44} />))
  const ids = [...container.querySelectorAll('[id]')].map(({id}) => id)
  expect(new Set(ids).size).toBe(ids.length)
  const used = [...container.innerHTML.matchAll(/url\(#(\w+)\)/g)].map(([, id]) => id)
  // Equal sets check both ways: no reference without its target, and no id that nothing uses.
  expect(new Set(used)).toEqual(new Set(ids))
})
