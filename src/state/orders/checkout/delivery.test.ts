import {expect, test} from 'vitest'
import type {SavedAddress} from '@/lib/trade/api/types'
import {defaultAddressOf} from './delivery'

test('the default address, else the first one', () => {
  const address = (id: string, isDefault: boolean) => ({id, isDefault}) as SavedAddress
  expect(defaultAddressOf([address('A', false), address('B', true)])?.id).toBe('B')
  expect(defaultAddressOf([address('A', false), address('B', false)])?.id).toBe('A')
  expect(defaultAddressOf([])).toBeUndefined()
})
