/*
 * Compares browser modules with their phone counterparts in two ways. The compiler checks two
 * lists of module types against each other, place by place; the test reads the folder and checks
 * the number of browser files and the name of each one's partner. The list's length ties the two
 * together, as the number expected at run time must also satisfy the type. Types are gone at run
 * time, so a mismatch of exports shows in a type check and not in the test run.
 */
import {readdirSync} from 'node:fs'
import {expect, test} from 'vitest'

/** Views take a ref in two ways that the types tell apart, so only their names are compared. */
type Names<Module> = Record<keyof Module, true>

/** A browser module must offer what the phone's offers: the types below fail to compile otherwise. */
type Phone = [
  typeof import('./accessibility'),
  typeof import('./alert'),
  typeof import('./app-state-source'),
  typeof import('./application'),
  typeof import('./async-store'),
  typeof import('./auto-focus'),
  typeof import('./back-button'),
  typeof import('./clipboard'),
  typeof import('./contacts'),
  typeof import('./documents'),
  typeof import('./drag-moments'),
  typeof import('./faces'),
  typeof import('./fast-store'),
  typeof import('./file-digest'),
  typeof import('./files'),
  typeof import('./finger-scroll'),
  typeof import('./haptics'),
  Names<typeof import('./keyboard/views')>,
  typeof import('./kept-files'),
  typeof import('./links'),
  typeof import('./locales'),
  typeof import('./location'),
  typeof import('./phone-name'),
  typeof import('./photos'),
  typeof import('./presses'),
  typeof import('./random'),
  typeof import('./referrer'),
  typeof import('./safe-area'),
  typeof import('./screens'),
  typeof import('./scroll-touches'),
  typeof import('./secret-store'),
  typeof import('./select-text'),
  typeof import('./share-sheet'),
  Names<typeof import('./styled-input')>,
  typeof import('./text-box'),
  typeof import('./touch-guard'),
  typeof import('./translator'),
  typeof import('./uncaught-errors'),
  typeof import('./updates'),
  typeof import('./video-files'),
  typeof import('./view-capture'),
  typeof import('./visibility-view'),
  typeof import('./web-view'),
  typeof import('./wheel'),
]
/**
 * The order must be that of the list above, since each entry is compared with the one at the same
 * place. A new pair needs an entry in both lists and a higher number in the test.
 */
type Browser = [
  typeof import('./accessibility.web'),
  typeof import('./alert.web'),
  typeof import('./app-state-source.web'),
  typeof import('./application.web'),
  typeof import('./async-store.web'),
  typeof import('./auto-focus.web'),
  typeof import('./back-button.web'),
  typeof import('./clipboard.web'),
  typeof import('./contacts.web'),
  typeof import('./documents.web'),
  typeof import('./drag-moments.web'),
  typeof import('./faces.web'),
  typeof import('./fast-store.web'),
  typeof import('./file-digest.web'),
  typeof import('./files.web'),
  typeof import('./finger-scroll.web'),
  typeof import('./haptics.web'),
  Names<typeof import('./keyboard/views.web')>,
  typeof import('./kept-files.web'),
  typeof import('./links.web'),
  typeof import('./locales.web'),
  typeof import('./location.web'),
  typeof import('./phone-name.web'),
  typeof import('./photos.web'),
  typeof import('./presses.web'),
  typeof import('./random.web'),
  typeof import('./referrer.web'),
  typeof import('./safe-area.web'),
  typeof import('./screens.web'),
  typeof import('./scroll-touches.web'),
  typeof import('./secret-store.web'),
  typeof import('./select-text.web'),
  typeof import('./share-sheet.web'),
  Names<typeof import('./styled-input.web')>,
  typeof import('./text-box.web'),
  typeof import('./touch-guard.web'),
  typeof import('./translator.web'),
  typeof import('./uncaught-errors.web'),
  typeof import('./updates.web'),
  typeof import('./video-files.web'),
  typeof import('./view-capture.web'),
  typeof import('./visibility-view.web'),
  typeof import('./web-view.web'),
  typeof import('./wheel.web'),
]

/**
 * Holds undefined at run time and exists for its type. A browser module may export more than its
 * partner, as './scroll-touches.web' does with setTouchAction, but a missing or incompatible
 * export does not compile.
 */
const browser = undefined as unknown as Browser satisfies Phone

test('every browser module is listed above and stands beside its phone module', () => {
  // The path is relative to the working directory, so the test has to run from the project's root.
  // Names from subfolders keep their folder, as in keyboard/views.
  const files = readdirSync('src/platform', {recursive: true, encoding: 'utf8'})
  const modules = files.filter(name => /\.web\.tsx?$/.test(name))
  // The compiler rejects 44 once the lists have another length, and the test fails once the folder
  // holds another number of browser files.
  expect(modules).toHaveLength(44 satisfies (typeof browser)['length'])
  // The bundler looks for `name.ts` before `name.web.tsx`: a pair must end alike to be one.
  for (const name of modules) expect(files).toContain(name.replace('.web.', '.'))
})
