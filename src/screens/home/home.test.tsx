import {cleanup, render} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {pageOffset, pageProgress} from '@/components/Pager/geometry'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {PageShell} from './PageShell'

afterEach(cleanup)

test('pages stand in reading order', () => {
  expect([0, 1, 2].map(page => pageOffset(page, 2, 390, false))).toEqual([0, 390, 780])
  expect([0, 1, 2].map(page => pageOffset(page, 2, 390, true))).toEqual([780, 390, 0])
  expect(pageProgress(195, 2, 390, false)).toBe(0.5)
  expect(pageProgress(195, 2, 390, true)).toBe(1.5)
})

test('a page is as round as its screen', () => {
  const corner = (top: number) => {
    preview.insets.set({top, right: 0, bottom: 0, left: 0})
    const {container} = render(<PageShell>{null}</PageShell>, {wrapper: SafeAreaProvider})
    const radius = getComputedStyle(container.firstElementChild!).borderTopLeftRadius
    cleanup()
    return radius
  }
  expect([corner(24), corner(47)]).toEqual(['22px', '55px'])
})
