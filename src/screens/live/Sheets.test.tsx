import {act, cleanup, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {Sheets} from './Sheets'
import type {Room} from './useRoom'
import {useRoomSheet} from './useRoomSheet'

interface Shown {
  open: boolean
  leaving: (open: () => void) => Promise<void>
  onClose: () => void
}
const drawn = vi.hoisted(() => new Map<string, Shown>())
const mocked = vi.hoisted(() => (name: string) => ({
  [name]: (sheet: Shown) => {
    drawn.set(name, sheet)
    return null
  },
}))
const mayLeaveStage = vi.hoisted(() => vi.fn())
vi.mock('@/state/live/may-leave-stage', () => ({mayLeaveStage}))
vi.mock('./battle/DuoSheet', () => mocked('DuoSheet'))
vi.mock('./seats/SeatsSheet', () => mocked('SeatsSheet'))
vi.mock('./sheets/GiftsSheet', () => mocked('GiftsSheet'))
vi.mock('./sheets/PersonSheet', () => mocked('PersonSheet'))
vi.mock('./tools/ToolsSheet', () => mocked('ToolsSheet'))
afterEach(cleanup)

let sheets: ReturnType<typeof useRoomSheet>
function Stage({onMic = false}) {
  sheets = useRoomSheet()
  const room = {session: {onMic}, duo: {}, isHost: true, isLive: true, ...sheets}
  return <Sheets room={room as unknown as Room} />
}

test.each([
  ['GiftsSheet', 'gifts'],
  ['ToolsSheet', 'tools'],
  ['DuoSheet', 'duo'],
  ['SeatsSheet', 'seats'],
] as const)('%s closes itself, and no other sheet that has opened since', (name, key) => {
  render(<Stage />)
  act(() => sheets.setSheet(key))
  const {open, onClose} = drawn.get(name)!
  expect(open).toBe(true)
  act(() => sheets.setSheet('shop'))
  act(onClose)
  expect(sheets.sheet).toBe('shop')
  act(() => sheets.setSheet(key))
  act(onClose)
  expect(sheets.sheet).toBeUndefined()
})

test.each([
  ['watches', false, false, 1],
  ['talks along and stays', true, false, 0],
  ['talks along and leaves the stage', true, true, 1],
])('a page opens over the room for who %s: %s, %s, %i', async (_, onMic, isReady, times) => {
  mayLeaveStage.mockResolvedValue(isReady)
  render(<Stage onMic={onMic} />)
  const open = vi.fn()
  await drawn.get('GiftsSheet')!.leaving(open)
  expect(open).toHaveBeenCalledTimes(times)
})
