import {expect} from 'vitest'
import {ScreenList} from '../screens'
import {expectNoFaults, openWorld} from './open'

/** Opens every second screen, from the given one on. Files run side by side: two of them have all. */
export async function openHalf(first: 0 | 1) {
  const {sandbox, openPhone} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  const screens = new ScreenList(phone)
  const names = (await screens.names()).filter((_, at) => at % 2 === first)
  expect(names.length).toBeGreaterThan(50)
  for (const name of names) {
    phone.faults.during = name
    await screens.open(name).catch(error => phone.faults.add('logged', error))
    await screens.leave()
  }
  expectNoFaults(phone)
  await sandbox.close()
}
