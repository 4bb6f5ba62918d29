/*
 * Checks two behaviours of library texts: that parsing waits for a frame and drops replaced input,
 * and that entities and times reach their handlers with the right arguments.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, renderHook, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {LibraryMarkdown} from './LibraryMarkdown'
import {useParsedBlocks} from './useParsedBlocks'

// No translations are loaded, so labels appear in their English source form, which the queries
// below rely on.
i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

/**
 * Resolves in an animation frame, inside act so that state set in that frame is rendered before
 * the next expectation.
 */
const nextFrame = () =>
  act(() => new Promise<void>(resolve => requestAnimationFrame(() => resolve())))

test('a text is read after the frame that asks for it, and a text that was replaced never', async () => {
  const {result, rerender} = renderHook(({text}) => useParsedBlocks(text), {
    initialProps: {text: ''},
  })
  expect(result.current).toEqual({blocks: [], isParsing: false})
  rerender({text: 'one'})
  // Held to compare by identity: a second change before the frame must hand out the same empty
  // array, not merely an equal one.
  const {blocks} = result.current
  expect(result.current).toEqual({blocks: [], isParsing: true})
  rerender({text: 'two'})
  expect(result.current.blocks).toBe(blocks)
  await nextFrame()
  // The text one was replaced before its frame came, so only two is parsed.
  expect(result.current).toEqual({blocks: [{type: 'text', content: 'two'}], isParsing: false})
})

/**
 * Holds a marked word, two overlapping entities, a list item and a time. The lower case red must
 * not be taken for the entity.
 */
const TEXT = 'Down to the *red* Red Sea\n- by the Sea\n05:30'

test('names and times in a text can be pressed; without a voice a time is a word', () => {
  const onEntityPress = vi.fn()
  const onTimePress = vi.fn()
  const entities = [
    {slug: 'red-sea', text_in_doc: 'Red Sea'},
    {slug: 'sea', text_in_doc: 'Sea'},
  ]
  const show = (onTimePress?: () => void) => (
    <I18nProvider i18n={i18n}>
      <LibraryMarkdown
        text={TEXT}
        entities={entities}
        onEntityPress={onEntityPress}
        onTimePress={onTimePress}
      />
    </I18nProvider>
  )
  const {rerender} = render(show(onTimePress))
  fireEvent.click(screen.getByText('Red Sea'))
  // getByText fails on more than one match, so this also proves that the Sea inside Red Sea isn't
  // a press target of its own.
  fireEvent.click(screen.getByText('Sea'))
  // The second argument is the words around the entity: the paragraph with its asterisks, the list
  // item without its dash.
  expect(onEntityPress.mock.calls).toEqual([
    ['red-sea', 'Down to the *red* Red Sea'],
    ['sea', 'by the Sea'],
  ])
  fireEvent.click(screen.getByRole('button', {name: 'Listen from 05:30'}))
  // 5 * 60 + 30 seconds.
  expect(onTimePress).toHaveBeenCalledWith(330)
  // Called with nothing, show passes undefined, as its own parameter hides the mock of the same
  // name.
  rerender(show())
  expect(screen.queryByRole('button', {name: 'Listen from 05:30'})).toBeNull()
  expect(screen.getByText('05:30')).toBeTruthy()
})
