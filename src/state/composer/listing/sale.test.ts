import {expect, test} from 'vitest'
import {createSale, type SaleSteps} from './sale'

interface Thing {
  kind: string
  words: string
}

const lost = () => new TypeError('Network request failed')
const gone = () => Object.assign(new Error('Product not found'), {status: 404})
const refused = () => Object.assign(new Error('price must be at most 100'), {status: 400})

/** A shop and a network that do what they are asked, but may lose an answer or refuse. */
function world() {
  const things = new Map<string, Thing & {status: string; post?: string}>()
  const made = new Map<string, string>()
  const posts: string[] = []
  const fails = new Map<string, () => Error>()
  const calls: string[] = []
  let count = 0
  const step = async <T>(name: string, act: () => T): Promise<T> => {
    calls.push(name)
    const failure = fails.get(name)?.()
    fails.delete(name)
    if (failure && 'status' in failure) throw failure
    const result = act()
    await Promise.resolve()
    if (failure) throw failure
    return result
  }
  const keys = new Map<string, string>()
  /** The phone keeps the keys, also when the app ends. */
  const begin = () =>
    createSale<Thing>(kind => {
      const known = keys.get(kind)
      const requestKey = known ?? `key ${++count}`
      keys.set(kind, requestKey)
      return {requestKey, isAgain: !!known, end: () => void keys.delete(kind)}
    })
  const steps = (thing: Thing, media: unknown = 'photos'): SaleSteps<Thing> => ({
    media,
    upload: () => step('upload', () => ['photo.jpg']),
    describe: () => thing,
    create: (given, key) =>
      step('create', () => {
        const id = made.get(key) ?? `thing ${++count}`
        if (!made.has(key)) things.set(id, {...given, status: 'draft'})
        made.set(key, id)
        return id
      }),
    update: (id, given) => step('update', () => things.set(id, {...things.get(id)!, ...given})),
    remove: id => step('remove', () => things.delete(id)),
    publish: () =>
      step('publish', () => {
        if (!posts.length) posts.push('at://post')
        return posts
      }),
    link: (id, post) => step('link', () => Object.assign(things.get(id)!, {post})),
    putOnSale: id => step('putOnSale', () => Object.assign(things.get(id)!, {status: 'active'})),
  })
  return {things, posts, fails, calls, begin, steps}
}

const bowl = {kind: 'product', words: 'A bowl'}

test.each(['upload', 'create', 'publish', 'link', 'putOnSale'])(
  'when the answer of "%s" is lost, the next press ends with one post and one thing on sale',
  async name => {
    const {things, posts, fails, begin, steps} = world()
    const sale = begin()
    fails.set(name, lost)
    const first = await sale.sell(steps(bowl)).catch(() => undefined)
    // As soon as the post is out, the press counts: what is left is told, not thrown.
    expect(first?.isOnSale).toBe(['link', 'putOnSale'].includes(name) ? false : undefined)

    const better = {...bowl, words: 'A blue bowl'}
    expect(await sale.sell(steps(first ? bowl : better))).toMatchObject({isOnSale: true})
    expect(posts).toHaveLength(1)
    expect([...things.values()]).toEqual([
      {...(first ? bowl : better), status: 'active', post: 'at://post'},
    ])
  },
)

test.each(['create', 'publish'])(
  'when the app ends after the answer of "%s" was lost, the next start goes on with the same thing',
  async name => {
    const {things, fails, begin, steps} = world()
    fails.set(name, lost)
    await begin()
      .sell(steps(bowl))
      .catch(() => {})
    const better = {...bowl, words: 'A blue bowl'}
    const onSale = {...better, status: 'active', post: 'at://post'}
    await begin().sell(steps(better, 'photos of this start'))
    expect([...things.values()]).toEqual([onSale])
    // What is on sale stays as it is, whatever comes next.
    await begin().sell(steps(bowl))
    expect([...things.values()]).toEqual([onSale, {...onSale, ...bowl}])
  },
)

test('it is not public before the thing is there, and two presses are one', async () => {
  const {things, fails, calls, begin, steps} = world()
  const sale = begin()
  fails.set('create', refused)
  await expect(sale.sell(steps(bowl))).rejects.toThrow('at most 100')
  expect(calls).toEqual(['upload', 'create'])
  await Promise.all([sale.sell(steps(bowl)), sale.sell(steps(bowl))])
  // The pictures are there already, and nothing was made that would have to be changed.
  expect(calls.slice(2)).toEqual(['create', 'publish', 'link', 'putOnSale'])
  expect(things.size).toBe(1)
})

test('other pictures are uploaded, too', async () => {
  const {fails, calls, begin, steps} = world()
  const sale = begin()
  fails.set('publish', lost)
  await sale.sell(steps(bowl)).catch(() => {})
  await sale.sell(steps(bowl, 'other photos'))
  expect(calls.filter(name => name === 'upload')).toHaveLength(2)
})

test('whoever makes a service of it after all leaves no product behind', async () => {
  const {things, fails, begin, steps} = world()
  const sale = begin()
  fails.set('publish', lost)
  await sale.sell(steps(bowl)).catch(() => {})
  await sale.sell(steps({kind: 'service', words: 'A lesson'}))
  expect([...things.values()].map(({kind}) => kind)).toEqual(['service'])
})

test.each(['update', 'remove'])(
  'a thing that was thrown out of the shop meanwhile is made anew ("%s")',
  async name => {
    const {things, fails, begin, steps} = world()
    const sale = begin()
    fails.set('publish', lost)
    await sale.sell(steps(bowl)).catch(() => {})
    things.clear()
    fails.set(name, gone)
    const next = name === 'remove' ? {...bowl, kind: 'product link'} : bowl
    expect(await sale.sell(steps(next))).toMatchObject({isOnSale: true})
    expect([...things.values()]).toMatchObject([{...next, status: 'active'}])
  },
)

test.each(['create', 'publish'])(
  'discarding after "%s" takes away what was made; what is out stays',
  async name => {
    const {things, fails, begin, steps} = world()
    const sale = begin()
    fails.set(name, lost)
    await sale.sell(steps(bowl)).catch(() => {})
    expect(things.size).toBe(1)
    await sale.discard(steps(bowl))
    expect(things.size).toBe(0)
    await sale.sell(steps(bowl))
    await sale.discard(steps(bowl))
    expect(things.size).toBe(1)
  },
)
