import {away} from './dates'
import {numberAt} from './numbers'
import {isFree, type Sentence, type Stretch, take} from './sentence'
import {towns} from './towns'
import {oneOf, type Word} from './words'

/** Some time today, and nobody else knows when. */
const sometime = oneOf(
  [
    'later|later on|later today|a bit later|a little later|soon|in a bit|in a while|in a little while|in a moment|in a few|in a few minutes|in a few hours|in some time|at some point|at the same time|same time',
    'at sunset|at sunrise|at dawn|at dusk|before sunset|after sunset|before dark|after dark',
    'dans la journee|en journee|during the day|plus tard|un peu plus tard|tout a l heure|tantot|bientot|dans pas longtemps|dans peu de temps|dans un moment|dans un instant|dans quelques minutes|dans quelques heures|en fin de journee|en debut de journee',
    'a la meme heure|au coucher du soleil|au lever du soleil|a la tombee de la nuit',
    'لاحقا|فيما بعد|من بعد|بعد قليل|بعد شويه|بعد شويا|بعد لحظات|شويه من بعد|عند الغروب|وقت الغروب|مع الغروب|عند الشروق|مع المغرب|مع الفجر|في نفس الوقت',
    'mn b3d|men b3d|mn be3d|mnb3d|b3d chwiya|ba3d chwiya|mn hna chwiya|m3a lmoghrib|m3a lmaghrib|m3a lmghreb|m3a lfjer|m3a lfjr',
  ].join('|'),
)
const beside = oneOf(
  'after|before|apres|avant|بعد|من بعد|قبل|مور|مورا|mor|mora|moura|mn b3d|men b3d|b3d|ba3d|9bel|qbel',
)
const the = oneOf('the|my|our|this|le|la|l|les|mon|ma|mes|notre|ce|cette|صلاه|salat')
/** Events of which only those who go there know when they are over. */
const events = oneOf(
  [
    'work|school|class|classes|lesson|lunch|dinner|breakfast|prayer|meeting|match|game|film|movie|show|concert|party|wedding|gym|training|exam|appointment|sunrise',
    'travail|boulot|taf|ecole|cours|dejeuner|diner|petit dejeuner|manger|priere|reunion|match|spectacle|fete|mariage|sport|entrainement|examen|rendez vous|rdv|coucher du soleil',
    'العمل|الخدمه|الشغل|المدرسه|القرايه|الدرس|الغداء|الغدا|العشاء|العشا|الفطور|الصلاه|الجمعه|المغرب|الفجر|العصر|الاجتماع|الماتش|المباراه|العرس|الحفله|الموعد',
    'lkhdma|lkhedma|khdma|l9raya|lqraya|lghda|l3cha|lftour|sla|salat|lmoghrib|lmaghrib|lfjer|l3ser|lmatch|l3ers',
  ].join('|'),
)

const within = oneOf('in|within|dans|f|في')
const units = oneOf('hour|minute|min|heure|دقيقه|دقايق|ساعه|sa3a|d9i9a|dqiqa')
const lasting = oneOf('for|pour|pendant|during|لمده')
const MOST_WORDS = 4

/** "In no more than an hour": a wait of which nobody has understood how long it is. */
function waitAt(words: readonly Word[], at: number): number | undefined {
  if (within(words, at)?.pre !== '') return undefined
  for (let unit = at + 1; unit <= at + MOST_WORDS + 1 && words[unit]; unit++) {
    if (words[unit]!.isMark || lasting(words, unit) || towns(words, unit)) return undefined
    if (units(words, unit)?.pre === '') return unit + 1
  }
  return undefined
}

/** Where the words end that tell of a time without telling it: "later", "after work". */
export function unclearAt(words: readonly Word[], at: number): number | undefined {
  const wait = waitAt(words, at)
  if (wait) return wait
  const lead = beside(words, at)
  const event = lead && events(words, the(words, lead.next)?.next ?? lead.next)
  if (event) return event.next
  const next = sometime(words, at)?.next
  // "Later than 8", "من بعد غدا" and "as soon as possible" tell more.
  const isMore =
    next !== undefined &&
    (numberAt(words, next)?.isArticle === false ||
      words[next]?.text === 'than' ||
      words[at - 1]?.text === 'as' ||
      (away(words, at)?.next ?? 0) > next)
  return isMore ? undefined : next
}

/** Takes them out: they belong to no place. */
export function takeUnclear(sentence: Sentence): Stretch[] {
  const {words} = sentence
  return words.flatMap((_, at) => {
    const next = isFree(sentence, at) ? unclearAt(words, at) : undefined
    return next && isFree(sentence, at, next) ? [take(sentence, at, next)] : []
  })
}
