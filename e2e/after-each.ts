import {afterEach} from 'vitest'
import {closePhones} from './phone'

/** What a test leaves open, or had open when it failed, would go on beside the next one: a live, a game, a call. */
afterEach(closePhones)
