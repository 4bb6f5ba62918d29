/*
 * Checks what happens after the feeds are saved: the screen goes back once if it is still focused,
 * and does not navigate back if the reader has already left it. Navigation, layout, queries and
 * rows are mocked, so the test runs the editor's own save path.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {SavedFeeds} from './SavedFeeds'

/**
 * vi.mock factories are lifted above the imports, so the object they share has to be hoisted with
 * them.
 */
const navigation = vi.hoisted(() => ({
  canGoBack: () => true,
  goBack: vi.fn(),
  isFocused: vi.fn(),
}))
vi.mock('@react-navigation/native', () => ({
  useNavigation: () => navigation,
  useFocusEffect: () => {},
}))
vi.mock('@/components/Layout', () => {
  const Through = ({children}: {children?: unknown}) => children
  const Header = {Outer: Through, Content: Through, TitleText: Through, BackButton: () => null}
  return {Screen: Through, Content: Through, Header}
})
// One press empties the list. It then differs from the saved one, which is what enables the Save
// button.
vi.mock('./FeedRow', () => ({
  FeedRow: ({onChange}: {onChange: (feeds: []) => void}) => (
    <button type="button" onClick={() => onChange([])}>
      Remove
    </button>
  ),
}))
vi.mock('./notices', () => ({NoFollowingFeed: () => null, NoSavedFeedsOfAnyType: () => null}))
vi.mock('@/state/queries/preferences/query', () => ({
  usePreferencesQuery: () => ({
    data: {savedFeeds: [{id: 'a', type: 'feed', value: 'at://a', pinned: true}]},
  }),
}))
vi.mock('@/state/queries/preferences/mutations', () => ({
  useOverwriteSavedFeedsMutation: () => ({mutateAsync: async () => {}}),
}))
vi.mock('@/state/shell/bar-metrics/offsets', () => ({useBottomBarOffset: () => 0}))
vi.mock('@/state/shell/minimal-mode', () => ({useWholeShell: () => {}}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

test.each([
  ['lead back', true, 1],
  ['move nobody who has left before', false, 0],
])('feeds that were saved %s', async (_, isFocused, times) => {
  // The mock is shared by both cases; without the clearing, the call from the first would be
  // counted in the second, which expects 0.
  navigation.goBack.mockClear()
  navigation.isFocused.mockReturnValue(isFocused)
  render(
    <I18nProvider i18n={i18n}>
      <SavedFeeds />
    </I18nProvider>,
  )
  fireEvent.click(screen.getByText('Remove'))
  // The async act lets the awaited overwrite and what follows it finish before goBack is counted.
  await act(async () => fireEvent.click(screen.getByRole('button', {name: 'Save'})))
  expect(navigation.goBack).toHaveBeenCalledTimes(times)
})
