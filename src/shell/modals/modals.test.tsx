import {i18n} from '@lingui/core'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import {SheetStage} from '@/components/BottomSheet/testing'
import * as persisted from '@/state/persisted'
import {closeAllModals, closeModal, openModal, useModals} from '@/state/shell/modals'
import {LanguageToggle} from './LanguageToggle'

vi.mock('./UserAddRemoveLists', () => ({snapPoints: ['fullscreen'], Component: () => 'the lists'}))
vi.mock('./ContentLanguages', () => ({snapPoints: ['62%'], Component: () => 'the languages'}))
const {ModalsContainer} = await import('./ModalsContainer')

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
afterEach(() => {
  cleanup()
  closeAllModals()
})

const Count = () => `${useModals().activeModals.length} open`

const show = (view: ReactNode) => render(<SheetStage>{view}</SheetStage>)

test('the last one shows, and a press beside its sheet closes it alone', async () => {
  openModal({name: 'user-add-remove-lists'})
  openModal({name: 'content-languages-settings'})
  show(
    <>
      <ModalsContainer />
      <Count />
    </>,
  )
  await screen.findByText('the languages')
  expect(screen.queryByText('the lists')).toBeNull()
  // Sooner, it would be the second tap of a double tap.
  await new Promise(done => setTimeout(done, 600))
  fireEvent.click(screen.getByLabelText('Close'))
  await screen.findByText('the lists')
  screen.getByText('1 open')
  await waitFor(() => expect(screen.queryByText('the languages')).toBeNull())
})

test('a modal that nobody knows stays on the stack and shows nothing', () => {
  openModal({name: 'unheard-of'})
  show(<ModalsContainer />)
  expect(closeModal()).toBe(true)
  expect(closeModal()).toBe(false)
})

test('a post says three languages at most; the chosen ones can be taken back', () => {
  void persisted.write('languagePrefs', {
    ...persisted.defaults.languagePrefs,
    postLanguage: 'en,fr,ar',
    contentLanguages: ['en', 'fr', 'ar'],
  })
  const pressed: string[] = []
  const row = (code2: string, langType: 'postLanguages' | 'contentLanguages') => {
    const name = `${langType} ${code2}`
    return (
      <LanguageToggle
        code2={code2}
        name={name}
        langType={langType}
        onPress={() => pressed.push(name)}
      />
    )
  }
  show(
    <>
      {row('fr', 'postLanguages')}
      {row('de', 'postLanguages')}
      {row('de', 'contentLanguages')}
    </>,
  )
  for (const box of screen.getAllByRole('checkbox')) fireEvent.click(box)
  expect(pressed).toEqual(['postLanguages fr', 'contentLanguages de'])
})
