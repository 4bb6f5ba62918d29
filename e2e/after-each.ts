import {afterEach} from 'vitest'
import {closePhones} from './phone'

/**
 * What a test leaves open, or had open when it failed, would go on beside the next one: a live, a game, a call.
 * Tests that run side by side have one browser, which the last one closes.
 */
afterEach(({task}) => (task.concurrent ? undefined : closePhones()))
