import {expect, test, vi} from 'vitest'
import {registerAccountReset, resetAccountData} from './account-scope'
import {createLatest} from './latest'
import {createOnce} from './once'
import {createSerial} from './serial'
import {createStore} from './store'

test('a store tells its listeners of changes, or of every set', () => {
  for (const [notify, calls] of [
    ['change', 1],
    ['always', 2],
  ] as const) {
    const store = createStore(1, notify)
    const heard = vi.fn()
    const stop = store.subscribe(heard)
    store.set(2)
    store.set(value => value)
    stop()
    store.set(3)
    expect(heard).toHaveBeenCalledTimes(calls)
  }
})

test('one reset that throws does not keep the others from running', () => {
  const second = vi.fn()
  const undo = [
    registerAccountReset('first', () => {
      throw new Error('full')
    }),
    registerAccountReset('second', second),
  ]
  expect(resetAccountData()).toEqual(['first'])
  expect(second).toHaveBeenCalledOnce()
  for (const stop of undo) stop()
})

test('only the latest question gets its answer', () => {
  const ask = createLatest()
  const first = ask.start()
  const second = ask.start()
  expect([first(), second()]).toEqual([false, true])
  ask.cancel()
  expect(second()).toBe(false)
})

test('changes of one record run one at a time, also after a failure', async () => {
  const serial = createSerial()
  const order: string[] = []
  const step =
    (name: string, fail = false) =>
    async () => {
      order.push(`${name}+`)
      await Promise.resolve()
      order.push(`${name}-`)
      if (fail) throw new Error(name)
    }
  const first = serial('prefs', step('a', true))
  const second = serial('prefs', step('b'))
  await expect(first).rejects.toThrow('a')
  await second
  expect(order).toEqual(['a+', 'a-', 'b+', 'b-'])
})

test('a second press joins the running action, a later one starts anew', async () => {
  const send = vi.fn(async (text: string) => text)
  const once = createOnce(send)
  expect(await Promise.all([once('a'), once('b')])).toEqual(['a', 'a'])
  expect(await once('c')).toBe('c')
})
