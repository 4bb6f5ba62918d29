import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {SettingsRow} from '.'

afterEach(cleanup)

test('a row that leads nowhere is no button', () => {
  render(
    <>
      <SettingsRow title="Version" subtitle="1.0" />
      <SettingsRow title="Terms" onPress={vi.fn()} />
    </>,
  )
  expect(screen.getAllByRole('button').map(button => button.textContent)).toEqual(['Terms'])
})
