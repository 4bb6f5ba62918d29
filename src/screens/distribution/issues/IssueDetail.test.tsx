import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {fireEvent, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {IssueDetail} from './IssueDetail'

/**
 * `vi.mock` is lifted above the other code, so the function its factory uses has to be hoisted as
 * well.
 */
const merge = vi.hoisted(() => vi.fn(async () => {}))
vi.mock('@/state/distribution/queries/mutations', () => ({
  useResolveIssue: () => ({merge: {mutateAsync: merge}, dismiss: {}}),
}))
vi.mock('@/state/distribution/me', () => ({useDistributionMe: () => ({})}))
vi.mock('@/state/distribution/sync', () => ({syncLocalPeople: vi.fn()}))
vi.mock('../Foot', () => ({Foot: ({children}: {children: React.ReactNode}) => children}))
vi.mock('@/state/shell/navigation/go-back', () => ({useGoBack: () => vi.fn()}))
vi.mock('@/components/List/List', () => ({
  List: ({
    data,
    renderItem,
  }: {
    data: {id: string}[]
    renderItem: (row: object) => React.ReactNode
  }) => data.map(item => <div key={item.id}>{renderItem({item})}</div>),
}))
// The prompt is always drawn here, as a button that shows the description; clicking it confirms.
vi.mock('@/components/Prompt', () => ({
  usePromptControl: () => ({open: vi.fn()}),
  Basic: ({description, onConfirm}: {description: string; onConfirm: () => void}) => (
    <button type="button" data-testid="merge" onClick={onConfirm}>
      {description}
    </button>
  ),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})

/** As each answer brings them: other objects every time. */
const page = (...ids: string[]) => {
  const records = ids.map(id => ({id, name: 'Amina Haddad', detail: `Code ${id}`}))
  return (
    <I18nProvider i18n={i18n}>
      <IssueDetail id="i" issue={{kind: 'duplicate_cin', records}} refetch={async () => ({})} />
    </I18nProvider>
  )
}

test('what goes into the record that stays is what stood there at the tap, and never itself', () => {
  const {rerender} = render(page('a', 'b', 'c'))
  // Index 1 is record b.
  fireEvent.click(screen.getAllByRole('button', {name: /^Keep /})[1]!)
  // Now “new” comes first. Had the ids been worked out only on confirming, it would be merged too.
  rerender(page('new', 'a', 'b', 'c'))
  // The `s` flag lets the dot match the line breaks between the facts and the warning.
  expect(screen.getByTestId('merge').textContent).toMatch(/Code b.*2 other records/s)
  fireEvent.click(screen.getByTestId('merge'))
  expect(merge).toHaveBeenCalledWith({id: 'i', keepId: 'b', ids: ['a', 'c']})
})
