/*
 * Types into a field that sits on useLetterFirst, under an owner that redraws with each text it
 * hears. The tests compare what the field shows with what the owner has been told, which lags
 * behind.
 */
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {useState} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {useLetterFirst} from './useLetterFirst'

afterEach(cleanup)

function Page({heard}: {heard: (text: string) => void}) {
  const [asked, ask] = useState('')
  const change = (text: string) => {
    heard(text)
    ask(text)
  }
  return (
    <>
      <Field value={asked} onChange={change} />
      <button type="button" onClick={() => ask('tea')}>
        Tea
      </button>
      <p>{`found for “${asked}”`}</p>
    </>
  )
}

function Field({value, onChange}: {value: string; onChange: (text: string) => void}) {
  const [text, type] = useLetterFirst(value, onChange)
  return <input value={text} onChange={({target}) => type(target.value)} />
}

const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), {target: {value}})
const shown = () => screen.getByRole<HTMLInputElement>('textbox').value

test('a letter stands in the field before its owner hears of it, and none is lost', async () => {
  const heard = vi.fn()
  render(<Page heard={heard} />)
  type('b')
  // Read without waiting: the field already has the letter, the owner has heard nothing.
  expect([shown(), heard.mock.calls]).toEqual(['b', []])
  type('bo')
  await screen.findByText('found for “bo”')
  expect(heard).toHaveBeenLastCalledWith('bo')
  // One that comes while the owner draws what the last one led to.
  heard.mockImplementationOnce(() => queueMicrotask(() => type('bowl')))
  type('bow')
  await screen.findByText('found for “bowl”')
  expect(shown()).toBe('bowl')
  type('')
  expect(shown()).toBe('')
  await screen.findByText('found for “”')
})

test('what the owner puts into the field stands there at once', async () => {
  render(<Page heard={() => {}} />)
  type('t')
  await screen.findByText('found for “t”')
  fireEvent.click(screen.getByRole('button'))
  // The owner's own text shows, as nothing is ahead any more once the page has drawn its result
  // for “t”.
  expect(shown()).toBe('tea')
})

test('a letter that comes between a frame and what follows on it is not put back', async () => {
  render(<Page heard={() => {}} />)
  const seen: string[] = []
  // Looks at the field between the letters, where an older text might flash up for a moment.
  const look = setInterval(() => seen.push(shown()), 0)
  for (const text of ['b', 'bo', 'bow', 'bowl', 'bowls']) {
    type(text)
    await new Promise(requestAnimationFrame)
  }
  await screen.findByText('found for “bowls”')
  clearInterval(look)
  // Each text is the start of the next, so a field that only grows gives a sorted list. Had it
  // gone back, as in 'bow', 'bo', 'bow', sorting would change the order.
  expect(seen).toEqual([...seen].sort())
})
