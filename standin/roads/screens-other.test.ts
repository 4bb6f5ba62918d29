import {test} from 'vitest'
import {openHalf} from './screens'

test('a phone opens the other half of all screens', () => openHalf(1), 600_000)
