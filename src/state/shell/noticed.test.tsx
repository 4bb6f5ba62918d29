import {render} from '@testing-library/react'
import {Dimensions, View} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'

const sight = vi.hoisted(() => ({isFree: true}))
vi.mock('./in-sight', () => ({useIsInSight: () => sight.isFree}))
const {useNoticed} = await import('./noticed')
const {show, toasts} = await import('./toasts')

afterEach(() => vi.restoreAllMocks())

const Line = ({words}: {words?: string}) => <View ref={useNoticed(words)} />

test('a line that changes is said to who sees it, and comes to who has scrolled on, once', async () => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({width: 360, height: 640, scale: 2, fontScale: 1})
  const place = vi.spyOn(Element.prototype, 'getBoundingClientRect')
  const at = (y: number) => place.mockReturnValue(new DOMRect(0, y, 300, 20))
  const {rerender} = render(<Line />)
  const told = async (words: string) => {
    rerender(<Line words={words} />)
    await new Promise(resolve => setTimeout(resolve, 5))
    return [preview.announced.splice(0), toasts.get().map(({view}) => view)]
  }
  at(200)
  expect(await told('New')).toEqual([[], []])
  expect(await told('Confirmed')).toEqual([['Confirmed'], []])
  at(-30)
  expect(await told('Sent')).toEqual([[], ['Sent']])
  at(200)
  sight.isFree = false
  expect(await told('Delivered')).toEqual([[], ['Sent']])
  sight.isFree = true
  expect(await told('Delivered')).toEqual([['Delivered'], ['Sent']])
  // What came of one's own press stands there already.
  at(-30)
  show('It is cancelled', {type: 'success'})
  expect(await told('Cancelled')).toEqual([[], ['Sent', 'It is cancelled']])
  // What others do while that still stands is told all the same.
  at(200)
  expect(await told('Paid back')).toEqual([['Paid back'], ['Sent', 'It is cancelled']])
  show('Link copied', {type: 'success'})
  const now = Date.now()
  vi.spyOn(Date, 'now').mockReturnValue(now + 2000)
  expect((await told('Closed'))[0]).toEqual(['Closed'])
})
