import {expect, test} from 'vitest'
import {localDateKey} from '@/lib/days'
import {hearStay} from './hear'
import {hearMeal} from './meals'
import {hearRide} from './ways'

/** A Wednesday, ten in the morning. */
const NOW = new Date(2026, 11, 30, 10)
const on = (hour: number, minutes = 0) => new Date(2026, 11, 30, hour, minutes)
const two = (value: number) => String(value).padStart(2, '0')

interface Heard {
  at?: {value: {iso?: string; now?: boolean}}
  isWhenOpen: boolean
}
function clockOf({at, isWhenOpen}: Heard) {
  const time = at?.value.iso && new Date(at.value.iso)
  if (!time) return isWhenOpen ? 'open' : at && 'now'
  return `${localDateKey(time).slice(5)} ${two(time.getHours())}:${two(time.getMinutes())}`
}

test.each([
  // nobody means the night
  ['taxi à une heure pour le restaurant', '12-30 13:00'],
  ['taxi chez maman dimanche à 3h', '01-03 15:00'],
  ['taxi to my mother on Sunday at 5', '01-03 17:00'],
  ['طاكسي للسوق نهار الأحد مع 5', '01-03 17:00'],
  // but to a plane or a train
  ['taxi to the airport on Sunday at 5', '01-03 05:00'],
  ['taxi aéroport demain à 4h', '12-31 04:00'],
  ['taxi aéroport à 4h', 'open'],
  ['taxi aéroport à 4h', '12-31 04:00', on(22)],
  ['taxi aéroport à 4h', '12-31 04:00', on(17)],
  // the next one, or either
  ['taxi à 1h pour rentrer', '12-31 01:00', on(22, 30)],
  ['taxi à 1h pour rentrer', 'open', on(15, 30)],
  ['taxi home at 2', 'open', on(15, 30)],
  // a clock with 24 hours
  ['taxi 06:30 pour Agdal', '12-31 06:30'],
  ['taxi 08:00 ce soir pour Agdal', '12-30 20:00'],
  ['taxi gare 18.30', '12-30 18:30'],
  ['taxi à 8 heures trente gare', '12-31 08:30'],
  // one taxi, and not one for each day
  ['taxi every day at 8 to school', 'open'],
  ['taxi chaque lundi à 8h pour le bureau', 'open'],
  ['taxi on mondays at 8 to work', 'open'],
  ['taxi du lundi au vendredi 8h bureau', 'open'],
  ['taxi kol nhar f 8 lmdrasa', 'open'],
  ['طاكسي كل اثنين مع 8 للمدرسة', 'open'],
  ['taxi tomorrow at 8 like every day to work', '12-31 08:00'],
  // when to be there is no hour to leave at
  ['taxi to the airport, I have to be there by 6', 'open'],
  ['je dois être à la gare à 18h', 'open'],
  ['khassni nkoun f lgare m3a 18h', 'open'],
  ['I need to be at the hotel at 8pm, taxi at 7pm', '12-30 19:00'],
  ['I need to be picked up at 8pm at the hotel', '12-30 20:00'],
  ['je dois être récupéré à 18h à la gare', '12-30 18:00'],
  ['taxi to the airport by 6pm', 'open'],
  ['taxi gare avant 18h', 'open'],
  ['get me to work before 9', 'open'],
  ['I should be at the station at 6pm', 'open'],
  ['je veux être à la gare à 18h', 'open'],
  ['khassni nwsel l lmatar m3a 18h', 'open'],
  ['لازم نكون فالمطار مع 6', 'open'],
  ['I need to get to work by 9', 'open'],
  ['j’aimerais être au bureau demain à 9h', 'open'],
  ['taxi to the airport, 6pm at the latest', 'open'],
  ['taxi aéroport au plus tard à 18h', 'open'],
  ['pick me up by 6pm to go to the airport', '12-30 18:00'],
  ['pick me up at home and get me to the airport by 6pm', 'open'],
  ['taxi to the airport, not before 6pm', '12-30 18:00'],
  ['taxi from the airport before 6pm', '12-30 18:00'],
  ['I’m at the station, taxi to Agdal before 6pm', '12-30 18:00'],
  ['taxi at 5, I must be there by 6', '12-30 17:00'],
  ['I’ll be at the station at 6pm, taxi home', '12-30 18:00'],
  // days as they are typed
  ['taxi gare demin 18h', '12-31 18:00'],
  ['taxi gare 2m1 18h', '12-31 18:00'],
  ['taxi gare ap demain 18h', '01-01 18:00'],
  ['taxi gare lun 8h', '01-04 08:00'],
  ['taxi to station mon 8am', '01-04 08:00'],
  ['taxi gare 3.1. 10h', '01-03 10:00'],
  ['taxi gare 03-01 10h', '01-03 10:00'],
  ['taxi gare 03-06 10h', 'open'],
  // a time, of which nobody is sure
  ['taxi gare ds 20 min', '12-30 10:20'],
  ['taxi gare 20mn', 'open'],
  ['taxi gare 1830', 'open'],
  // no time at all
  ['taxi villa 1530', undefined],
  ['taxi à 4 au stade', undefined],
  ['pick up Sam 8pm', '12-30 20:00'],
  ['j’ai rdv chez le dentiste à 15h taxi svp', 'open'],
  ['j’ai un rdv demain taxi à 8h', '12-31 08:00'],
  ['taxi to the weekly market at 8', '12-30 20:00'],
])('a ride by “%s” is at %s', (text, time, now = NOW) => {
  expect(clockOf(hearRide(text, now))).toBe(time)
})

test.each([
  ['taxi at home at 8', 'home', undefined],
  ['taxi 3nd mama m3a 8', undefined, 'mama'],
  ['🚕 aéroport 6h', undefined, 'aéroport'],
  ['taxi home to station 6pm', 'home', 'station'],
  ['taxi home -> station 6pm', 'home', 'station'],
  ['jsui a la gare taxi pr la maison', 'la gare', 'la maison'],
  ['ana 3nd mama bghit taxi l dar', 'mama', 'dar'],
  ['un taxi à la maison à 7h pour aller à la gare', 'la maison', 'la gare'],
  ['taxi pour la gare merci d’avance', undefined, 'la gare'],
  ['un taxi à la gare pour aller à Fès', undefined, 'la gare'],
  ['taxi to the gym and go to work', undefined, 'the gym'],
  ['taxi villa 1530', undefined, 'villa 1530'],
  ['je serai à la gare à 18h, un taxi pour la maison', 'la gare', 'la maison'],
  ['j’arrive à 18h à la gare, un taxi pour la maison', 'la gare', 'la maison'],
  ['I’ll be at the station at 6pm, taxi home', 'the station', 'home'],
  ['غادي نكون فالمحطة مع 6، طاكسي للدار', 'المحطة', 'الدار'],
  ['غادي نوصل للمطار مع 8، طاكسي للدار', 'المطار', 'الدار'],
  ['سأصل إلى المطار الساعة 8 مساء، طاكسي إلى الفندق', 'المطار', 'الفندق'],
  ['ghadi nwsel l lmatar f 20h, taxi l dar', 'lmatar', 'dar'],
  ['I’d like to reach the station at 6', undefined, 'the station'],
  ['my train arrives at the station at 6pm, taxi to the medina', undefined, 'the medina'],
  ['تاكسي الساعة 5 لأصل إلى المطار', undefined, 'المطار'],
  ['خاصني نكون فالمحطة مع 6', undefined, 'المحطة'],
  ['il faut que j’arrive au bureau à 9h', undefined, 'bureau'],
  ['I want to be picked up at the station', 'the station', undefined],
  ['je veux être récupéré à la gare', 'la gare', undefined],
])('“%s” goes from %s to %s', (text, from, to) => {
  const {way} = hearRide(text, NOW)
  expect([way.from?.value, way.to?.value]).toEqual([from, to])
})

test.each([
  ['pizza à une heure', '12-30 13:00'],
  ['tacos demain à 2h', '12-31 14:00'],
  ['sushi tomorrow at 7', '12-31 19:00'],
  ['pizza à 8h', '12-30 20:00'],
  ['croissants tomorrow at 8', '12-31 08:00'],
  ['sfenj tomorrow at 8', '12-31 08:00'],
  ['pizza à 4 chez moi', undefined],
  ['the daily special at noon', '12-30 12:00'],
  ['pizza every day at noon', 'open'],
  ['pizza entre 19h et 20h', '12-30 19:00'],
  ['pizza 7-8pm', '12-30 19:00'],
  ['4 pizzas a 8 chez moi', '12-30 20:00'],
  ['بغيت كسكس نهار الجمعة', '01-01 13:00'],
  ['burger at 2', '12-31 02:00', on(22, 30)],
  ['couscous at 8', '12-31 20:00', on(20, 30)],
  ['couscous wednesday at 8', '01-06 20:00', on(20, 30)],
  ['Pizza f 20h', '12-30 20:00'],
  ['pizza to the station before 8pm', '12-30 20:00'],
])('a meal by “%s” is at %s', (text, time, now = NOW) => {
  expect(clockOf(hearMeal(text, now))).toBe(time)
})

test.each([
  ['hotel a marrakech demin 2 nuits', '12-31 01-02'],
  ['riad fès we prochain', '01-08 01-10'],
  ['riad fes 5 jan x3 nights', '01-05 01-08'],
  ['hotel marrakech 2/1 3n', '01-02 01-05'],
  ['hotel fes sat next week 2 nights', '01-09 01-11'],
  ['hotel agadir, some sun next week', '01-04 01-11'],
  ['hotel casa every weekend', 'open'],
  ['hotel fes 3-6 jan breakfast every morning', '01-03 01-06'],
])('a stay by “%s” is from %s', (text, days) => {
  const {nights, isWhenOpen} = hearStay(text, NOW)
  const span = nights && `${nights.value.from.slice(5)} ${nights.value.to.slice(5)}`
  expect(span ?? (isWhenOpen && 'open')).toBe(days)
})
