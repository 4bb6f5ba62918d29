/*
 * Runs isDarija over short texts, some it must accept and some it must reject.
 */
import {expect, test} from 'vitest'
import {isDarija} from './darija'

test.each([
  'واش كاين شي خبز',
  'وفين الدار',
  'wach kayn khobz',
  '3afak, atay',
  'kan7ma9 3la atay',
  'hada dar',
  'fin had dar',
])('"%s" is Darija', text => expect(isDarija(text)).toBe(true))

// One weak word is not enough: "where is the dar" scores 1, and 2 are needed.
test.each([
  'أين أجد خبزًا جيدًا؟',
  'where is the dar',
  'an mp3 in 4x4, covid19, 7up at 5pm',
  'b2b and h2o for 3 people, 2nights',
  'un thé à la menthe',
  'I had soup',
  'la fin du conte',
  'wash my car in Safi',
  '',
])('"%s" is not', text => expect(isDarija(text)).toBe(false))
