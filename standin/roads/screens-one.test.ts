import {test} from 'vitest'
import {openHalf} from './screens'

test('a phone opens the one half of all screens', () => openHalf(0), 600_000)
