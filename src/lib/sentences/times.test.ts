/*
 * Checks, from whole sentences in English, French, Arabic and Latin-script Arabic, which time is
 * heard for a ride and how many guests for a stay. Both tables pass one fixed instant as the
 * present, so "tomorrow" and "in 10 minutes" give the same answer on whatever day the tests run.
 * Rides go through a helper that flattens the result to a destination and a short string, while
 * stays are compared by their bare number. Neither table calls the readers of times directly, so a
 * change in how days, places or people are heard can fail a row, too.
 */
import {expect, test} from 'vitest'
import {localDateKey} from '@/lib/days'
import {hearStay} from './hear'
import {hearRide} from './ways'

/** A Wednesday, ten in the morning. */
const NOW = new Date(2026, 11, 30, 10)

/**
 * Puts what was heard into one comparable pair: the destination, and "MM-DD HH:MM", "open", "now"
 * or undefined where no time was heard at all.
 */
function timeOf(text: string) {
  const {at, isWhenOpen, way} = hearRide(text, NOW)
  // A ride for now has a value without an instant, so this stays undefined for it just as for no
  // time.
  const time = at?.value.iso && new Date(at.value.iso)
  const two = (value: number) => String(value).padStart(2, '0')
  // The year is cut off, so "01-02" behind a NOW of 30 December is in the next year. Hours are
  // read in local time, as NOW is made.
  const clock =
    time && `${localDateKey(time).slice(5)} ${two(time.getHours())}:${two(time.getMinutes())}`
  // The order matters: an instant wins, then "open", and "now" is left for a time that was heard
  // without an instant.
  return [way.to?.value, clock ?? (isWhenOpen ? 'open' : at && 'now')]
}

// An hour without its half of the day is the next one after ten: "m3a 8" is 20:00, but "m3a 8 d
// sba7" is 08:00 tomorrow. A day alone gets a guess, 09:00 for tomorrow and 20:00 for this
// evening. So "pour 8 demain" at 09:00 shows that the 8 was taken for people, and "for 8 tomorrow"
// at 08:00 that it was an hour.
test.each([
  // so long from now
  ['taxi to Agdal 20 minutes from now', '12-30 10:20'],
  ['taxi to Agdal in a couple of hours', '12-30 12:00'],
  ['taxi to Agdal in two and a half hours', '12-30 12:30'],
  ['un taxi pour Agdal dans une heure trente', '12-30 11:30'],
  ['taxi l Agdal mn daba sa3a', '12-30 11:00'],
  ['taxi l Agdal mn daba rob3 sa3a', '12-30 10:15'],
  ['taxi l Agdal mn daba ness sa3a', '12-30 10:30'],
  ['taxi l Agdal f 10 min', '12-30 10:10'],
  ['taxi l Agdal f 3 d swaye3', '12-30 13:00'],
  ['un taxi pour Agdal dans 2h', '12-30 12:00'],
  // and "f" before an hour of the clock
  ['taxi l Agdal f 20h', '12-30 20:00'],
  ['taxi l Agdal nhar jem3a f 13h30', '01-01 13:30'],
  // an hour, as people say it
  ['taxi to Agdal from 8 to 9 tomorrow', '12-31 08:00'],
  ['un taxi pour Agdal de 8h à 9h demain', '12-31 08:00'],
  ['un taxi pour Agdal à 6h du mat', '12-31 06:00'],
  ['taxi l Agdal f 7 w nss d sbah ghedda', '12-31 07:30'],
  ['taxi to Agdal for 3 tonight at 9', '12-30 21:00'],
  ['un taxi pour Agdal après 18h', '12-30 18:00'],
  ['un taxi pour Agdal à 0h30', '12-31 00:30'],
  ['taxi to Agdal at 7 45 tomorrow', '12-31 07:45'],
  ['taxi to Agdal at 8 20 people', '12-30 20:00'],
  ['un taxi pour Agdal d’ici 18h', '12-30 18:00'],
  ['un taxi pour Agdal pas après 18h', '12-30 18:00'],
  ['un taxi pour Agdal sur les coups de 18h', '12-30 18:00'],
  ['un taxi pour Agdal dans moins d’une heure', '12-30 11:00'],
  ['un taxi pour Agdal dans une petite heure', '12-30 11:00'],
  ['taxi to Agdal in like 10 minutes', '12-30 10:10'],
  ['taxi l Agdal 3la 6', '12-30 18:00'],
  ['taxi l Agdal chi 6 d l3chiya', '12-30 18:00'],
  ['taxi l Agdal m3a tmanya', '12-30 20:00'],
  ['taxi l Agdal 8 w rob3 d sbah', '12-31 08:15'],
  ['taxi l Agdal m3a 8 d sba7', '12-31 08:00'],
  ['sba7 lkhir, taxi l Agdal m3a 8', '12-30 20:00'],
  ['taxi l Agdal m3a 10 dlil', '12-30 22:00'],
  ['taxi sat at 9 to Agdal', '01-02 09:00'],
  ['taxi sun morning to Agdal', '01-03 09:00'],
  ['taxi l Agdal m3a 8 ql rob3', '12-30 19:45'],
  ['taxi l Agdal m3a 5 d lfjer', '12-31 05:00'],
  ['taxi الساعة 5 فجرا vers Agdal', '12-31 05:00'],
  // so many people, and no hour
  ['un taxi pour 4 ce soir pour Agdal', '12-30 20:00'],
  ['un taxi pour 8 demain pour Agdal', '12-31 09:00'],
  ['taxi to Agdal for 8 tomorrow', '12-31 08:00'],
  ['taxi à deux samedi à 17h pour Agdal', '01-02 17:00'],
  ['taxi à 2 ce soir à 20h pour Agdal', '12-30 20:00'],
  // not now
  ['taxi to Agdal tomorrow, not now', '12-31 09:00'],
  ['un taxi demain, pas tout de suite, pour Agdal', '12-31 09:00'],
  ['taxi l Agdal machi daba ghedda', '12-31 09:00'],
  ['taxi غدا وليس الآن vers Agdal', '12-31 09:00'],
  ['taxi to Agdal, not now', 'open'],
  ['réserve maintenant un taxi pour demain pour Agdal', 'open'],
  ['taxi to Agdal now, not tomorrow', 'now'],
  ['taxi to Agdal now, not for tomorrow', 'now'],
  ['taxi to Agdal now, my flight is tomorrow', 'now'],
  ['taxi l Agdal daba, ghedda khdam', 'now'],
  // a guess
  ['taxi to Agdal first thing tomorrow', '12-31 09:00'],
  ['un taxi pour Agdal en fin d’après-midi', '12-30 15:00'],
  // a time that nobody else knows
  ['taxi to Agdal later', 'open'],
  ['taxi to Agdal after work', 'open'],
  ['taxi to Agdal tomorrow after school', 'open'],
  ['taxi to Agdal in no more than an hour', 'open'],
  ['un taxi pour Agdal plus tard', 'open'],
  ['un taxi pour Agdal tout à l’heure', 'open'],
  ['un taxi pour Agdal après la réunion', 'open'],
  ['taxi l Agdal mora lkhedma', 'open'],
  ['taxi l Agdal m3a lmoghrib', 'open'],
  // which tells of one all the same
  ['taxi to Agdal after work at 6 pm', '12-30 18:00'],
  ['taxi to Agdal as soon as possible', 'now'],
  ['taxi to Agdal no later than 6 pm', '12-30 18:00'],
  ['taxi to Agdal by 6 pm', '12-30 18:00'],
])('“%s” is at %s', (text, time) => {
  // The destination is checked in each row because words of time that nobody takes out could end
  // up in the name of the place.
  expect(timeOf(text)).toEqual(['Agdal', time])
})

// Numbers of other things must not count: two adults and two children "de 5 et 8 ans" are 4, and
// neither a date nor "une seule nuit" tells of guests, hence undefined.
test.each([
  ['hotel in Fes for 2 adults, I need parking', 2],
  ['un hôtel à Fès pour 2 adultes et je préfère le centre', 2],
  ['hotel in Fes for my wife and I on saturday', 2],
  ['hotel in Fes tonight, we are 5 tonight', 5],
  ['un hôtel à Fès pour 2 adultes et 2 enfants de 5 et 8 ans', 4],
  ['فندق في فاس يوم 2 لشخصين', 2],
  ['un hôtel à Fès le 1er de l’an', undefined],
  ['فندق في فاس لثلاثة يوم الجمعة', 3],
  ['فندق في فاس لثلاثة الليلة', 3],
  ['فندق في فاس ليلة واحدة لشخص واحد', 1],
  ['otel f fes bou7di', 1],
  ['otel f fes l 3 dyal nnas', 3],
  ['un hôtel à Fès, je suis seule', 1],
  ['un hôtel à Fès pour une seule personne', 1],
  ['un hôtel à Fès pour une seule nuit', undefined],
  ['une seule chambre à Fès pour 3', 3],
])('“%s” is for %s', (text, guests) => {
  expect(hearStay(text, NOW).people?.value.guests).toBe(guests)
})
