/** How long reading one sentence takes on the phone's script engine, and one of the worst kind. */
import {onPhoneEngine} from './phone/engine'

/**
 * Limits in milliseconds for the slowest mean of each kind. The keys are also the shape of what
 * the script prints, and a figure equal to its limit fails.
 */
const MOST_MS = {sentence: 5, worst: 100}

/**
 * Sent to the other engine as text, so the type checker sees none of it. The mean of the slowest
 * pair of reader and text counts, so one slow reader can't hide behind quick ones. A first pass
 * over the sentences is thrown away to keep one-time setup out of the figures. Each worst text is
 * filled up to about 10,000 characters: for 'de', 10000 / 3 is cut to 3333 repeats, 9999
 * characters.
 */
const script = `
  const {hearBusiness} = require('./src/lib/sentences/business')
  const {hearMeal} = require('./src/lib/sentences/meals')
  const {namesIn} = require('./src/lib/sentences/phrases')
  const {isSeller} = require('./src/lib/sentences/sellers')
  const {hearRide} = require('./src/lib/sentences/ways')
  const {stayWish} = require('./src/lib/sentences/wishes')
  const now = new Date()
  const readers = [
    text => stayWish(text, now),
    text => hearRide(text, now),
    text => hearMeal(text, now),
    text => namesIn('ride', [{before: 'from ', words: text}, {before: ' to ', words: '8h'}], now),
    hearBusiness,
    isSeller,
  ]
  const sentences = [
    'je cherche un hôtel à Essaouira du 20 au 23 janvier pour 2 adultes et 2 enfants',
    'A ride from home to the station tomorrow at half past seven in the morning',
    'A boutique hotel called "Dar Lina" in Marrakech with 3 double rooms and 2 suites',
    'بغيت أوطيل فالصويرة من 20 ل 23 يناير أنا ومراتي وجوج دراري',
  ]
  const worst = ['a', '1', 'in', 'any', 'de', 'و', 'du 3 au', '7:', '"a', 'من', 'hotel', 'rue', '12 rue', 'au'].map(word =>
    (word + ' ').repeat(10000 / (word.length + 1)),
  )
  const took = (read, text, times) => {
    const from = Date.now()
    for (let i = 0; i < times; i++) read(text)
    return (Date.now() - from) / times
  }
  const slowest = (texts, times) =>
    Math.max(...texts.flatMap(text => readers.map(read => took(read, text, times))))
  slowest(sentences, 1)
  print(JSON.stringify({sentence: slowest(sentences, 50), worst: slowest(worst, 3)}))
`

const times = onPhoneEngine<typeof MOST_MS>(script)
const isFast = times.sentence < MOST_MS.sentence && times.worst < MOST_MS.worst
console.log(
  `a sentence ${times.sentence.toFixed(1)} ms, 10,000 letters of the worst kind ${times.worst.toFixed(0)} ms: in time: ${isFast ? 'yes' : 'NO'}`,
)
// Setting the exit code instead of exiting lets the line above be written out before the process
// ends.
if (!isFast) process.exitCode = 1
