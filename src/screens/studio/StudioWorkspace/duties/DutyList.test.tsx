/*
 * Renders DutyList with plain strings as items and checks which of its states are shown together.
 * Each test overrides only the props it is about.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ComponentProps} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {Text} from '@/components/Text/Text'
import {DutyList} from './DutyList'

afterEach(cleanup)
// With no messages loaded the English source texts are shown, and the queries match those.
i18n.loadAndActivate({locale: 'en', messages: {}})

/**
 * Shared by the whole file and not reset, so another test that presses the button would add to its
 * count.
 */
const refetch = vi.fn(async () => {})
const show = (more: Partial<ComponentProps<typeof DutyList<string>>>) =>
  render(
    <I18nProvider i18n={i18n}>
      <DutyList
        items={[]}
        isLoading={false}
        isError={false}
        refetch={refetch}
        empty="No open disputes"
        failed="The disputes could not be loaded."
        keyOf={item => item}
        {...more}
      >
        {item => <Text>{item}</Text>}
      </DutyList>
    </I18nProvider>,
  )

test('what could not be loaded is not told as nothing, and comes with the next try', () => {
  show({isError: true})
  expect(screen.queryByText('No open disputes')).toBeNull()
  fireEvent.click(screen.getByRole('button', {name: 'Try again'}))
  expect(refetch).toHaveBeenCalledOnce()
  // The first list has to go before the second is rendered, or both would be on the screen.
  cleanup()
  show({})
  screen.getByText('No open disputes')
})

test('five things stand on a card, also when more of them are missing', () => {
  show({items: ['a', 'b', 'c', 'd', 'e', 'f'], isError: true, isLoading: true})
  screen.getByText('e')
  expect(screen.queryByText('f')).toBeNull()
  screen.getByText('The disputes could not be loaded.')
})
