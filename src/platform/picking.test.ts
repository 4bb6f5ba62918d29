import {act, renderHook, waitFor} from '@testing-library/react'
import {useState} from 'react'
import {expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {picking, pickingAsOne, useIsPicking} from './picking'

test('a form waits for a picture until it holds it, or none comes; one that opens meanwhile does not', async () => {
  const drawn: [isPicking: boolean, picture: string][] = []
  const form = renderHook(() => {
    const isPicking = useIsPicking()
    const [picture, take] = useState('')
    drawn.push([isPicking, picture])
    return {isPicking, take}
  })
  const open = () => {
    const library = Promise.withResolvers<string>()
    const choose = async () => (await picking(library.promise)).trim()
    const pick = async () => form.result.current.take(await choose())
    act(() => void pick().catch(() => {}))
    return library
  }
  const isFree = () => waitFor(() => expect(form.result.current.isPicking).toBe(false))

  const broken = open()
  expect(form.result.current.isPicking).toBe(true)
  expect(renderHook(useIsPicking).result.current).toBe(false)
  broken.reject(new Error('no library'))
  await isFree()

  drawn.length = 0
  open().resolve('boats.jpg')
  await isFree()
  expect(drawn.filter(([isPicking]) => !isPicking)).toEqual([[false, 'boats.jpg']])
})

test('whoever leaves a form while it waits finds the one below it free', async () => {
  const below = renderHook(useIsPicking)
  const form = renderHook(useIsPicking)
  act(() => void picking(new Promise(() => {})))
  expect([below.result.current, form.result.current]).toEqual([true, true])
  form.unmount()
  expect(below.result.current).toBe(false)
})

test.each([
  ['somebody else', {left: 'did:plc:a', entered: 'did:plc:b'}, []],
  ['the same guest, signed in', {entered: 'did:plc:a'}, ['card.jpg']],
])('what is picked reaches %s as %j', async (_, change, found) => {
  const library = Promise.withResolvers<string[]>()
  const picked = pickingAsOne(library.promise, [])
  resetAccountData(change)
  library.resolve(['card.jpg'])
  expect(await picked).toEqual(found)
})
