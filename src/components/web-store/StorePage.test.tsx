/*
 * Checks when a store page may hand a link to openLink. A stub takes the web view's place and
 * keeps the allows callback it is given, so the test can ask for navigations directly.
 */
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {storePageUrl} from '@/lib/web-store/page-address'
import type {WebViewProps} from '@/platform/web-view'
import {StorePage} from './StorePage'

const openLink = vi.hoisted(() => vi.fn())
vi.mock('@/components/open-link/useOpenLink', () => ({useOpenLink: () => openLink}))

/**
 * Filled while the stub renders, so it can be called only after render.
 */
let goTo: WebViewProps['allows']
vi.mock('@/platform/web-view', () => ({
  WebView({allows}: WebViewProps) {
    goTo = allows
    return 'the page'
  },
}))
afterEach(cleanup)

test('a page opens a link for each touch, and none by itself', () => {
  render(<StorePage address={storePageUrl('amina.test')} />)
  const other = 'https://elsewhere.test/'
  expect(goTo(other)).toBe(false)
  expect(openLink).not.toHaveBeenCalled()

  const page = screen.getByText('the page')
  const touches = [{identifier: 1, target: page}]
  fireEvent.touchStart(page, {touches, changedTouches: touches})
  // A store page is let through before the touch is looked at, so the touch is still there for the
  // next line.
  expect(goTo(storePageUrl('amina.test', {page: 'about'}))).toBe(true)
  // One touch pays for one link: the first call uses it up, and the second opens nothing.
  expect([goTo(other), goTo(other)]).toEqual([false, false])
  expect(openLink.mock.calls).toEqual([[other]])
})
