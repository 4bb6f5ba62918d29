import {expect, test} from 'vitest'
import {hearStay, hearTime} from './hear'

/** A Wednesday, ten in the morning. */
const NOW = new Date(2026, 11, 30, 10)

const nightsOf = (text: string) => {
  const {nights, isWhenOpen} = hearStay(text, NOW)
  const days = nights && `${nights.value.from.slice(5)} ${nights.value.to.slice(5)}`
  return days ?? (isWhenOpen ? 'open' : 'nothing')
}

/** As people spell the days, from Sunday on. */
const WEEKDAYS = [
  '7ed|l7ed|had|lhad|l7ad|hed|lhed|7ad|el 7ed|a7ad|الأحد|الحد|لحد|حد|أحد|dimanche',
  'tnin|ltnin|letnin|tnine|tnayn|ttnin|itnin|الاثنين|الإثنين|التنين|تنين|اثنين|ثنين|lundi',
  'tlat|tlata|ttlat|tleta|tlet|tlata2|ltlat|telata|الثلاثاء|الثلاثا|التلات|تلات|تلاتا|ثلاثاء|mardi',
  'larb3a|larb3|arb3a|rb3a|lerb3a|larba3|arbi3a|larbaa|الأربعاء|الأربعا|لاربعا|أربعاء|ربعا|mercredi',
  'khmis|lkhmis|khemis|khamis|5mis|el khmis|lkhemis|الخميس|خميس|لخميس|jeudi',
  'jem3a|jjem3a|ljem3a|jom3a|jmou3a|joumou3a|jemaa|jam3a|الجمعة|جمعة|الجمعه|جمعا|vendredi',
  'sebt|ssebt|sabt|essebt|sbt|lsebt|السبت|سبت|لسبت|samedi',
]
const DATES = ['01-03', '01-04', '01-05', '12-30', '12-31', '01-01', '01-02']

test.each(
  WEEKDAYS.flatMap((names, weekday) => names.split('|').map(name => [name, DATES[weekday]])),
)('nhar %s is the %s', (name = '', date) => {
  const isArabic = name >= '\u0600'
  const text = isArabic ? `بغيت أوطيل ففاس نهار ${name}` : `bghit otel f fes nhar ${name}`
  expect(nightsOf(text).slice(0, 5)).toBe(date)
  const ride = isArabic ? `طاكسي نهار ${name} مع 11` : `taxi nhar ${name} m3a 11`
  const iso = hearTime(ride, NOW).at?.value.iso
  expect(iso && new Date(iso).getDate()).toBe(Number(date?.slice(3)))
})

test.each([
  // from one weekday to another
  ['otel f fes mn jem3a 7ta l 7ed', '01-01 01-03'],
  ['otel f fes mn jem3a l 7ed', '01-01 01-03'],
  ['otel f fes men khmis tal sebt', '12-31 01-02'],
  ['otel f fes mn tlat l khmis', '01-05 01-07'],
  ['otel f fes bin jem3a w 7ed', '01-01 01-03'],
  ['أوطيل ففاس من جمعة لأحد', '01-01 01-03'],
  ['أوطيل ففاس من سبت لتنين', '01-02 01-04'],
  ['أوطيل ففاس من خميس حتى السبت', '12-31 01-02'],
  ['otel f fes nhar jem3a w nhar sebt', '01-01 01-03'],
  // from setting out to coming back
  ['hotel in Fes, leaving Friday, returning Sunday', '01-01 01-03'],
  ['hôtel à Fès, départ vendredi, retour dimanche', '01-01 01-03'],
  ['hôtel à Fès, on arrive vendredi et on part lundi', '01-01 01-04'],
  ['فندق في فاس نصل الجمعة ونغادر الاثنين', '01-01 01-04'],
  ['otel f fes nwslo jem3a w nmchiw tnin', '01-01 01-04'],
  ['hôtel à Fès, on part vendredi', '01-01 01-02'],
  ['hotel in Fes until Monday, checkout Monday', '12-30 01-04'],
  ['hôtel à Fès jusqu’à dimanche, retour lundi', '12-30 01-03'],
  // over, and not in a year
  ['hôtel à Fès du 28 au 3 janvier', 'open'],
  ['hôtel à Fès du 31 au 3 janvier', '12-31 01-03'],
  ['hotel in Fes Easter weekend', 'open'],
  ['hôtel à Fès pour le week-end de l’Aïd', 'open'],
  ['hôtel à Fès pour l’Aïd ce week-end', '01-01 01-03'],
  // the same words, and no weekday
  ['otel f fes nhar 3', '01-03 01-04'],
  ['otel f fes mn 3 l 5 yanayer', '01-03 01-05'],
  ['otel f fes mn nhar 3 7ta nhar 5 yanayer', '01-03 01-05'],
  ['otel f fes nhar tlata yanayer', '01-03 01-04'],
  ['otel f fes had nhar', '12-30 12-31'],
  ['أوطيل ففاس لتلاتة د الناس غدا', '12-31 01-01'],
  // weekends
  ['hotel in Fes next weekend', '01-08 01-10'],
  ['hotel in Fes the weekend after next', '01-15 01-17'],
  ['hotel in Fes the weekend after the next one', '01-15 01-17'],
  ['un riad à Fès le week-end après le prochain', '01-15 01-17'],
  ['فندق في فاس نهاية الأسبوع بعد القادم', '01-15 01-17'],
  ['un riad à Fès le week-end d’après', 'open'],
  ['un riad à Fès dans deux week-ends', 'open'],
  ['hotel in Fes in two weekends', 'open'],
  ['un riad à Fès dans deux samedis', 'open'],
  ['hotel in Fes the weekend after Christmas', 'open'],
  ['hotel in Fes the weekend after', 'open'],
  ['hotel in Fes not this weekend but the one after', 'open'],
  ['otel f fes l weekend li mn b3d', 'open'],
  // "next" is the coming one
  ['hotel in Fes next friday', '01-01 01-02'],
  ['hotel in Fes next thursday', '01-07 01-08'],
  ['فندق في فاس الأحد القادم', '01-03 01-04'],
  ['un hôtel à Fès de vendredi à dimanche prochain', '01-01 01-03'],
  ['hotel in Fes friday next week', '01-08 01-09'],
  ['otel f fes nhar jem3a dyal simana jaya', '01-08 01-09'],
  // a feast tells why
  ['hotel in Fes for Christmas from 23 to 27 December', '12-23 12-27'],
  ['un hôtel à Fès pour noël du 24 au 26', '12-24 12-26'],
  ['hotel in Fes for New Year, Friday to Sunday', '01-01 01-03'],
  ['hotel in Fes from Christmas to New Year', '12-25 12-31'],
  ['hotel in Fes for New Year, leaving on 3 January', '12-31 01-03'],
  ['today I need a hotel in Fes for New Year', '12-31 01-01'],
  ['أوطيل ففاس حنا ربعة لراس العام', '12-31 01-01'],
  ['hotel in Fes Christmas weekend', '12-24 12-26'],
  // how many nights
  ['فندق في فاس لثلاثة يوم الجمعة', '01-01 01-02'],
  ['فندق في فاس لستة يوم 5 يناير', '01-05 01-06'],
  ['فندق في فاس 10 يوم من 3 يناير', '01-03 01-13'],
  ['فندق في فاس ليلة واحدة لشخص واحد', '12-30 12-31'],
  ['otel f fes joj lyali mn sebt', '01-02 01-04'],
  ['otel f fes rb3 lyali', '12-30 01-03'],
  ['otel f fes lila wa7da nhar sebt', '01-02 01-03'],
  ['un hôtel à Fès une seule nuit', '12-30 12-31'],
  // with points
  ['hotel in Fes 20.01 to 23.01', '01-20 01-23'],
  ['hotel in Fes 20.01 - 23.01', '01-20 01-23'],
  ['hotel in Fes 5.2 to 7.2', '02-05 02-07'],
  ['hôtel à Fès le 5.2', '02-05 02-06'],
  ['hotel in Fes from 20.01 to 23.01', '01-20 01-23'],
  ['hôtel à Fès du 20.01 au 23.01', '01-20 01-23'],
  ['hôtel à Fès 20.01-23.01', '01-20 01-23'],
  ['hotel in Fes 20.01.2027 to 23.01.2027', '01-20 01-23'],
  ['hôtel à Fès le 20.01', '01-20 01-21'],
  ['أوطيل ففاس من 20.01 ل 23.01', '01-20 01-23'],
  // said, and not understood
  ['otel f fes nhar l3ors', 'open'],
  ['otel f fes nhar lwl f chhar', 'open'],
  ['otel f fes mn jem3a 7ta l nhar l3ors', 'open'],
  ['otel f fes ghedda nhar l3ors', '12-31 01-01'],
  ['أوطيل ففاس نهار العرس ديال ختي', 'open'],
  ['hotel in Fes the day after the wedding', 'open'],
  ['hotel in Fes 32/01', 'open'],
  ['hotel in Fes le 32.01', 'open'],
  ['hotel in Fes on 31.02', 'open'],
  ['hôtel à Fès du 35/12 au 40/12', 'open'],
  // no day is named
  ['hotel on the beach in Agadir', 'nothing'],
  ['on cherche un riad à Fès', 'nothing'],
  ['un hôtel à Fès avec wifi 2.4', 'nothing'],
  ['bghit otel f fes fih 3.5 njoum', 'nothing'],
  ['hotel from 3.5 to 4.5 stars in Fes', 'nothing'],
  // months
  ['apartment in Rabat for a month from 1 February', '02-01 03-01'],
  ['un appart à Rabat pour un mois à partir du 1er février', '02-01 03-01'],
  ['شقة في الرباط لمدة شهر من 1 فبراير', '02-01 03-01'],
  ['apartment in Rabat for one month from 31 January', '01-31 02-28'],
  ['apartment in Rabat for 2 months from 1 January', '01-01 03-01'],
  ['apartment in Rabat for a month from 15 March', '03-15 04-15'],
  ['apartment in Rabat for 30 nights from 1 February', '02-01 03-03'],
  ['apartment in Rabat in a month', '01-30 01-31'],
  ['hotel in Fes 3 days from now', '01-02 01-03'],
  ['hotel in Fes for a week from friday', '01-01 01-08'],
  ['hotel in Fes a week from friday', 'open'],
  ['hotel in Fes a week on friday', 'open'],
  ['un hôtel à Fès demain jeudi', '12-31 01-01'],
  ['un hôtel à Fès de demain jeudi à samedi', '12-31 01-02'],
  ['hotel in Fes from tomorrow to thursday', '12-31 01-07'],
  ['un hôtel à Fès dans environ une semaine', '01-06 01-07'],
  ['un hôtel à Paris 15ème samedi', '01-02 01-03'],
  ['otel f fes nhar 7d', '01-03 01-04'],
  ['otel f fes nhar 9 f chhar 2', '02-09 02-10'],
  ['otel f fes f chhar 2', 'open'],
  ['شقة ففاس شهر 2 د الناس', '12-30 01-30'],
  ['شقة في فاس لمدة شهر 2 غرف', '12-30 01-30'],
  ['hotel in Fes for the first two weeks of march', 'open'],
  ['un hôtel à Fès la première semaine de février', 'open'],
  ['hotel in Fes from 9 january to 5 january', 'open'],
  ['un hôtel à Fès les nuits de vendredi et samedi', '01-01 01-03'],
  ['un hôtel à Fès samedi pour 2 enfants de 5 et 8 ans', '01-02 01-03'],
  ['otel f fes mn ghedda l nhar l7ed', '12-31 01-03'],
  ['otel f fes mora ghedda', '01-01 01-02'],
  ['hotel in Fes friday for the night', '01-01 01-02'],
  ['hotel in Fes before friday', 'open'],
  ['un hôtel à Fès après le 10', 'open'],
  ['hotel in Fes not before friday', '01-01 01-02'],
  ['أوطيل ففاس نهار 3 لجوج', '01-03 01-04'],
  ['أوطيل ففاس نهار 3 ل 5', '01-03 01-05'],
  ['apartment in Rabat for a year', 'open'],
])('the nights of “%s” are %s', (text, nights) => {
  expect(nightsOf(text)).toBe(nights)
})

test.each([
  ['taxi to Agdal the weekend after', true],
  ['taxi l agdal nhar l3ors', true],
  ['taxi to Agdal on 31/02 at 8', true],
  ['taxi l agdal nhar l3ors m3a 8', true],
  ['un taxi pour Agdal dans deux week-ends à 8h', true],
  ['taxi to Agdal in march at 8', true],
  ['taxi to Agdal leaving sunday at 8', false],
  ['taxi to the beach', false],
])('when “%s” is asked for: %s', (text, isOpen) => {
  expect(hearTime(text, NOW).isWhenOpen).toBe(isOpen)
})
