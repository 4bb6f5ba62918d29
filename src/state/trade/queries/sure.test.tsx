import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useMyDiscountsQuery, useSureCreateDiscountMutation} = await import(
  '@/state/shop/queries/discounts'
)
const {account} = await import('@/storage')
const {MirvakApiError} = await import('@/lib/api/mirvak/client')
const {anew, stands, useSureCreation} = await import('./sure')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  account.removeAll()
})
afterAll(() => sandbox.close())

test('what is corrected after lost answers is one thing, and stands as it was wished last', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {
      codes: useMyDiscountsQuery(false).data,
      make: useSureCreateDiscountMutation().mutateAsync,
    }
  })
  await app.find(({codes}) => codes)
  const eid = {code: 'EID27', discountType: 'percentage', discountValue: 50, usageLimit: 3}
  const tunnel = () =>
    sandbox.faults.next('*/discounts', {drop: true, method: 'GET', times: Number.POSITIVE_INFINITY})

  sandbox.faults.next('*/discounts', {lose: true, method: 'POST'})
  tunnel()
  await expect(app.now.make(eid)).rejects.toMatchObject({status: 0})
  // As long as nobody can look, nothing is made beside it.
  await expect(app.now.make({...eid, code: 'EID28'})).rejects.toMatchObject({status: 0})
  sandbox.faults.clear()
  sandbox.faults.next('*/discounts/*', {lose: true, method: 'PATCH'})
  await expect(app.now.make({...eid, code: 'EID28'})).rejects.toMatchObject({status: 0})
  await app.now.make({...eid, discountValue: 5, usageLimit: undefined})

  const codes = await app.find(({codes}) => codes?.some(one => one.discountValue === 5) && codes)
  const made = codes.filter(({code}) => code.startsWith('EID2'))
  expect(made).toMatchObject([{code: 'EID27', discountValue: 5}])
  expect(made[0]?.usageLimit).toBeUndefined()

  await app.now.make({...eid, code: 'EID29'})
  await app.find(({codes}) => codes?.filter(({code}) => code.startsWith('EID2')).length === 2)
})

interface Note {
  text: string
}
interface Board {
  notes: Note[]
  /** Whether the answer to a new note gets lost. */
  isLost: boolean
  /** The status with which a look fails. */
  look?: number
}
type Correct = Parameters<typeof useSureCreation<Note, Note, Note>>[3]

/** A board of notes in place of a backend. It has "Milk", whose answer was lost, as was the look for it. */
async function openBoard(correctOn: (board: Board) => Correct) {
  const notes: Note[] = []
  const board: Board = {notes, isLost: true, look: 0}
  const failure = (status: number) => new MirvakApiError('No', status)
  const app = await openApp(sandbox.accounts.amina, () =>
    useSureCreation<Note, Note, Note>(
      'note',
      {
        isPending: false,
        async mutateAsync(note) {
          notes.push({...note})
          if (board.isLost) throw failure(0)
          return note
        },
      },
      async ({text}) => {
        if (board.look !== undefined) throw failure(board.look)
        return notes.find(note => note.text === text)
      },
      correctOn(board),
      [],
    ),
  )
  const write = (text: string) => act(() => app.now.mutateAsync({text}))
  await expect(write('Milk')).rejects.toMatchObject({status: 0})
  board.isLost = false
  board.look = undefined
  return {board, write, beginAnew: () => act(() => app.now.beginAnew())}
}

const inPlace =
  () =>
  async (note: Note, {text}: Note) => {
    note.text = text
  }

test('what stands after a correction is what the form goes on with', async () => {
  const {write} = await openBoard(() => async (_, {text}) => ({text: `${text}, as it is kept`}))
  expect(await write('Oat milk')).toEqual({text: 'Oat milk, as it is kept'})
})

test('what can’t be changed is told once; whoever presses again means another one', async () => {
  const {board, write} = await openBoard(() => async () => {
    throw stands('The first note stands')
  })
  await expect(write('Oat milk')).rejects.toThrow('The first note stands')
  expect(board.notes).toEqual([{text: 'Milk'}])
  await write('Oat milk')
  expect(board.notes).toEqual([{text: 'Milk'}, {text: 'Oat milk'}])
})

test('what somebody has taken away meanwhile is no longer in the way', async () => {
  const {board, write} = await openBoard(() => async () => {
    board.notes.pop()
    throw new MirvakApiError('No such note', 404)
  })
  await expect(write('Oat milk')).rejects.toThrow('No such note')
  await write('Oat milk')
  expect(board.notes).toEqual([{text: 'Oat milk'}])
})

test('what is made anew takes the place of the first one, also when the new one’s answer is lost', async () => {
  const {board, write} = await openBoard(board =>
    anew(async note => {
      board.notes.splice(board.notes.indexOf(note), 1)
      // From here on nobody can look.
      board.look = 0
    }),
  )
  board.isLost = true
  await expect(write('Oat mlik')).rejects.toMatchObject({status: 0})
  board.isLost = false
  board.look = undefined
  await write('Oat milk')
  expect(board.notes).toEqual([{text: 'Oat milk'}])
})

test('a page that begins anew changes nothing of the last one', async () => {
  const {board, write, beginAnew} = await openBoard(inPlace)
  beginAnew()
  await write('Bread')
  expect(board.notes).toEqual([{text: 'Milk'}, {text: 'Bread'}])
})

test('who may make things but not list them can try again', async () => {
  const {board, write} = await openBoard(inPlace)
  board.look = 403
  await write('Bread')
  expect(board.notes).toEqual([{text: 'Milk'}, {text: 'Bread'}])
})
