import {expect, test} from 'vitest'
import {readSupplyNudge} from './nudge'

const offer = (composeItem?: object, kind = 'unposted_inventory') => ({
  id: 'one',
  kind,
  suggestedAction: {composeItem},
})
const BOWL = {kind: 'product', title: ' Bowl ', unpostedCount: 5, price: 120, currency: 'MAD'}

test('the first thing that no post has offered', () => {
  expect(readSupplyNudge([offer(undefined, 'news'), offer(BOWL)])).toEqual({
    id: 'one',
    count: 5,
    item: {kind: 'product', title: 'Bowl', price: 120, currency: 'MAD'},
  })
  const odd = {...BOWL, unpostedCount: '3', price: '120', currency: 7}
  expect(readSupplyNudge([offer(odd)])).toMatchObject({
    count: 1,
    item: {price: null, currency: null},
  })
})

test.each([
  ['nothing', undefined],
  ['another kind of thing first', [offer({...BOWL, kind: 'post'}), offer(BOWL)]],
  ['no title', [offer({...BOWL, title: '  '})]],
  ['no item', [offer(), null, 'text']],
])('no nudge: %s', (_, items) => expect(readSupplyNudge(items)).toBeNull())
