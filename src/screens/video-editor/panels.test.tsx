import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactElement} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {clipsOf, type EditorTrackType} from '@/lib/video-editor/composition'
import {addSoundOfPhone} from '@/state/video-editor/add-sound'
import * as editor from '@/state/video-editor/store'
import {TransitionPanel} from './format/TransitionPanel'
import {AdjustPanel} from './look/AdjustPanel'
import {FilterPanel, swatchColor} from './look/FilterPanel'
import {SpeedPanel} from './look/SpeedPanel'
import {TextPanel} from './text/TextPanel'

const phone = vi.hoisted(() => ({
  file: undefined as {uri: string; name?: string} | undefined,
  mayDrop: true,
}))
vi.mock('@/screens/messages/voice/useVoiceRecording', () => ({
  useMayDropRecording: () => async () => phone.mayDrop,
}))
vi.mock('@/platform/documents', () => ({pickDocument: async () => phone.file}))
vi.mock('@/lib/video-editor/sound-length', () => ({
  readSoundLength: async (uri: string) => (uri === 'long.mp3' ? 90_000 : undefined),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
beforeEach(() => {
  editor.openEditor({uri: 'sea.mp4', durationMs: 8000, width: 480, height: 854})
})
afterEach(cleanup)

const clips = (type: EditorTrackType) => clipsOf(editor.getEditorState().composition.tracks, type)
const show = (panel: ReactElement) => render(<I18nProvider i18n={i18n}>{panel}</I18nProvider>)
const press = (name: string) => fireEvent.click(screen.getByRole('button', {name}))
const selectFilm = () => act(() => editor.selectClip(clips('video')[0]!.id))

test('a text is added without the spaces around it, as it was styled and placed', () => {
  editor.setActiveTool('text')
  show(<TextPanel />)
  fireEvent.change(screen.getByRole('textbox'), {target: {value: '  Hello '}})
  const {draftTextStyle} = editor.getEditorState()
  act(() => editor.setDraftText('  Hello ', {...draftTextStyle!, positionX: 0.2, positionY: 0.8}))
  press('Style')
  press('Bold')
  press('Italic')
  press('Colour')
  press('Yellow')
  expect(editor.getEditorState().draftTextStyle).toMatchObject({color: '#FFD60A', positionX: 0.2})
  press('Done')
  const style = {bold: false, italic: true, color: '#FFD60A', positionX: 0.2, positionY: 0.8}
  expect(clips('text')).toMatchObject([{text: 'Hello', style}])
  expect(editor.getEditorState()).toMatchObject({activeTool: 'none', draftTextStyle: null})
})

test('nothing comes of white space', () => {
  editor.setActiveTool('text')
  show(<TextPanel />)
  fireEvent.change(screen.getByRole('textbox'), {target: {value: ' \n '}})
  press('Done')
  expect(clips('text')).toEqual([])
  expect(editor.getEditorState()).toMatchObject({activeTool: 'none', draftText: null})
})

test('the name of an adjustment takes it back, in one step', () => {
  show(<AdjustPanel />)
  screen.getByText('Tap a video or a picture on the timeline.')
  selectFilm()
  act(() => editor.updateClip(clips('video')[0]!.id, {contrast: 37.4}))
  screen.getByText('37')
  const steps = editor.getEditorState().historyIndex
  press('Reset Brightness')
  press('Reset Contrast')
  expect(clips('video')[0]).toMatchObject({contrast: 0})
  expect(editor.getEditorState().historyIndex).toBe(steps + 1)
})

test('a filter lies on the clip that is seen when none is selected', () => {
  show(<FilterPanel />)
  press('Sepia')
  expect(clips('video')[0]).toMatchObject({filter: 'sepia'})
  expect(['none', 'toString', 'warm'].map(swatchColor)).toEqual(['#444444', '#444444', '#FF9A3C'])
})

test('a faster video is shorter, and may run backwards', () => {
  selectFilm()
  show(<SpeedPanel />)
  fireEvent.click(screen.getByRole('radio', {name: '2 times the speed'}))
  fireEvent.click(screen.getByRole('switch'))
  expect(clips('video')[0]).toMatchObject({speed: 2, durationMs: 4000, isReversed: true})
})

test('a transition has a length, and a cut has none', () => {
  selectFilm()
  show(<TransitionPanel />)
  press('Fade')
  expect(clips('video')[0]).toMatchObject({transition: 'fade', transitionDurationMs: 300})
  press('Cut')
  expect(clips('video')[0]).toMatchObject({transition: 'cut', transitionDurationMs: 0})
})

test.each([
  [{uri: 'long.mp3', name: 'beat.final.mp3'}, [{title: 'beat.final', durationMs: 90_000}]],
  [{uri: 'strange.mp3'}, [{title: 'My Audio', durationMs: 30_000}]],
  [undefined, []],
])('%j of the phone', async (file, added) => {
  phone.file = file
  await addSoundOfPhone()
  expect(clips('audio')).toMatchObject(added)
})

test.each([true, false])(
  'a panel into which somebody speaks closes: %s, as they say',
  async isSure => {
    phone.mayDrop = isSure
    editor.setActiveTool('speed')
    editor.setRecording(true)
    show(<SpeedPanel />)
    await act(async () => press('Close panel'))
    expect(editor.getEditorState().activeTool).toBe(isSure ? 'none' : 'speed')
  },
)
