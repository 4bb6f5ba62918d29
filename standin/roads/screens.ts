import {expect, test} from 'vitest'
import {ScreenList} from '../screens'
import {openWorld} from './open'

/** Opens every second screen, from the given one on. Files run side by side: two of them have all. */
export function openHalf(first: 0 | 1) {
  const open = async () => {
    const {openPhone} = await openWorld()
    const phone = await openPhone({as: 'amina'})
    const screens = new ScreenList(phone)
    /** Answers with those that did not come. */
    const openAll = async (names: string[]) => {
      const missing: string[] = []
      for (const name of names) {
        phone.faults.during = name
        await screens.open(name).catch(() => missing.push(name))
        await screens.leave()
      }
      return missing
    }
    const names = (await screens.names()).filter((_, at) => at % 2 === first)
    expect(names.length).toBeGreaterThan(50)
    // On a busy machine one can be late.
    const late = await openAll(names)
    expect(await openAll(late)).toEqual([])
  }
  test(`a phone opens every second screen, from number ${first + 1} on`, open, 600_000)
}
