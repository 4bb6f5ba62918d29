/*
 * Drives FocusedList by clicks and by new sets of items, and checks which row is open and what its
 * form holds. The list component is replaced by one that draws every row, and a small config gives
 * a row a form with one text field, whose label tells which row is open. The close functions are
 * kept outside the rows, so that one can be called after another row was opened.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {Fragment, type ReactNode} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {kind} from './config'
import {FocusedList} from './FocusedList'
import {InlineForm} from './InlineForm'

vi.mock('expo-image', () => ({Image: () => null}))
const navigate = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({navigate})}))
vi.mock('./useRowWords', () => ({useRowWords: () => ({})}))

interface Row {
  item: Item
  index: number
}
// All rows are there: what is out of sight is a matter of the list itself.
vi.mock('@/components/List/List', () => ({
  List: ({data, renderItem}: {data: Item[]; renderItem: (row: Row) => ReactNode}) =>
    data.map((item, index) => <Fragment key={item.id}>{renderItem({item, index})}</Fragment>),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

interface Item {
  id: string
  isDone?: boolean
}

/**
 * detail runs for closed rows too, so there is an entry for a even while b is open. Calling it
 * then must change nothing, as the open key is b.
 */
const closers = new Map<string, () => void>()
const config = kind<unknown, Item>({
  useData: () => ({isLoading: false, refetch: async () => {}}),
  layout: 'list',
  summary: ({id}) => ({line1: `Row ${id}`}),
  actions: ({id}) => [{label: `Page of ${id}`, run: ({navigate}) => navigate('Schedule')}],
  detail({id, isDone}, close) {
    if (isDone) return null
    closers.set(id, close)
    return (
      <InlineForm
        fields={[{key: 'words', label: `Words for ${id}`, type: 'text'}]}
        submitLabel="Send"
        onSubmit={() => {}}
        onCancel={close}
        isLoading={false}
      />
    )
  },
})

const draw = (items: Item[]) => (
  <I18nProvider i18n={i18n}>
    <FocusedList items={items} config={config} />
  </I18nProvider>
)
const press = (name: string) => fireEvent.click(screen.getByRole('button', {name}))
const open = () => screen.queryAllByRole('textbox').map(field => field.getAttribute('aria-label'))
/**
 * getByRole throws unless there is exactly one field, so each use also checks that just one row is
 * open.
 */
const field = () => screen.getByRole<HTMLInputElement>('textbox')

test('one row at a time is open, and a form closes its own alone', () => {
  render(draw([{id: 'a'}, {id: 'b'}]))
  press('Row a')
  press('Row b')
  expect(open()).toEqual(['Words for b'])
  press('Row b')
  expect(open()).toEqual([])
  press('Row b')
  press('Cancel')
  expect(open()).toEqual([])
  press('Row b')
  // The answer to an earlier row comes late.
  closers.get('a')!()
  expect(open()).toEqual(['Words for b'])
})

test('what is typed stays with its record while others leave, and goes when it closes', () => {
  const {rerender} = render(draw([{id: 'a'}, {id: 'b'}, {id: 'c'}]))
  press('Row b')
  fireEvent.change(field(), {target: {value: 'LX 12'}})
  rerender(draw([{id: 'a'}, {id: 'c'}]))
  // Record b is gone from the items but is still the open one in the state of the list, so it
  // unfolds with LX 12 once it is back.
  expect(open()).toEqual([])
  rerender(draw([{id: 'c'}, {id: 'b'}]))
  expect([open(), field().value]).toEqual([['Words for b'], 'LX 12'])
  press('Row c')
  // Opening c makes a new store, so the words typed for b do not turn up in its field.
  expect(field().value).toBe('')
})

test('a row with nothing to do in it leads to its page', () => {
  render(draw([{id: 'a', isDone: true}]))
  press('Row a')
  expect(navigate).toHaveBeenCalledWith('Schedule')
  expect(open()).toEqual([])
})
