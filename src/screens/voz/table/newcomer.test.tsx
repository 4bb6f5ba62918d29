import {act, cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'

vi.mock('@react-navigation/native', () => ({useRoute: () => ({params: {quick: true}})}))
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: {did: 'did:new'}})}))
vi.mock('../SidewaysPage', () => ({SidewaysPage: ({children}: {children: unknown}) => children}))
vi.mock('./SigTable', () => ({SigTable: () => <i data-testid="table" />}))
const {currentAccount} = await import('@/state/session/current-account')
const {asNewcomer, welcomeNewcomer} = await import('@/state/account/logged-out/newcomer')
const {SigTableScreen} = await import('./SigTableScreen')

afterEach(cleanup)

test('whoever has just made an account has no seat before they have chosen a name', async () => {
  const isSeated = () => !!screen.queryByTestId('table')
  currentAccount.set({did: 'did:new'} as never)
  await asNewcomer(async () => {})
  render(<SigTableScreen />)
  expect(isSeated()).toBe(false)
  act(welcomeNewcomer)
  expect(isSeated()).toBe(true)
})
