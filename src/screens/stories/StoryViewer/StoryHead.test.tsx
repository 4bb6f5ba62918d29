import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {preview} from '@/platform/preview'
import {StoryHead} from './StoryHead'

const people = vi.hoisted(() => ({author: undefined as object | undefined}))
vi.mock('@/state/people/queries/profile/query', () => ({
  useProfileQuery: () => ({data: people.author}),
}))
vi.mock('@/state/moderation/options', () => ({useModerationOpts: () => undefined}))
vi.mock('@/components/people/UserAvatar/UserAvatar', () => ({UserAvatar: () => null}))
i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

test('whose story has come is said once for each, as soon as the name is there', () => {
  const press = {onOpenProfile() {}, onOpenSound() {}, onMenu() {}, onClose() {}}
  const head = (story: Partial<StoryRecord>) => (
    <I18nProvider i18n={i18n}>
      <StoryHead
        did="did:lea"
        story={{createdAt: new Date().toISOString(), ...story} as StoryRecord}
        sound={undefined}
        {...press}
      />
    </I18nProvider>
  )
  const {rerender} = render(head({id: 'a'}))
  const heard = (story: Partial<StoryRecord>) => {
    rerender(head(story))
    return preview.announced.splice(0)
  }
  expect(heard({id: 'a'})).toEqual([])
  people.author = {displayName: 'Léa', handle: 'lea.test'}
  expect(heard({id: 'a'})).toEqual(['Léa'])
  expect(heard({id: 'a', isViewed: true})).toEqual([])
  expect(heard({id: 'b'})).toEqual(['Léa'])
  expect(heard({id: 'c', text: 'The sea'})).toEqual(['Léa, The sea'])
})
