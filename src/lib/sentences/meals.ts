import type {Part} from './clock'
import {takeDoor} from './doors'
import {type HeardTime, hearTimeIn, saidIn} from './hear'
import {KITCHEN, OUT, type Usual} from './instants'
import {nameLeft} from './left'
import {numberAt} from './numbers'
import {type Heard, isFree, type Sentence, says, sentenceOf, take} from './sentence'
import {asName} from './streets'
import {lexicon, oneOf} from './words'

/** The meals of the day by their names, and the part of the day that each belongs to. */
const meals = lexicon<{what: string; part: Part}>([
  [
    'breakfast|brekkie|petit dejeuner|petit dej|p tit dej|p tit dejeuner|ptit dej|ptit dejeuner|فطور|افطار|وجبه الفطور|نفطر|نفطرو|ftour|ftor|ftur|nftr|nefter',
    {what: 'meal:breakfast', part: 'morning'},
  ],
  [
    // In Moroccan it is written like tomorrow, with its article.
    'lunch|dejeuner|dej|repas de midi|غداء|غذاء|وجبه الغداء|الغدا|نتغدي|نتغداو|lghda|lghada|lgheda|lghedda|laghda|leghda|ntghda|ntghdaw',
    {what: 'meal:lunch', part: 'noon'},
  ],
  [
    'dinner|supper|diner|souper|repas du soir|عشاء|وجبه العشاء|عشا|نتعشي|نتعشاو|nt3cha|nt3chaw|3cha|3acha|la3cha|le3cha',
    {what: 'meal:dinner', part: 'evening'},
  ],
  [
    'snack|en cas|encas|gouter|collation|casse croute|وجبه خفيفه|لمجه|كاسكروط|كاسكروت|كسكروط|كسكروت|kaskrout|kaskrot|cascrout',
    {what: 'meal:snack', part: 'afternoon'},
  ],
  [
    'something late|late snack|late meal|late night snack|late night food|midnight snack|repas tardif|en cas de minuit|encas de minuit|وجبه متاخره|سحور|shour|s7our|sahour',
    {what: 'meal:late', part: 'night'},
  ],
])
/** Who says this wants what comes next. */
const wants = oneOf(
  [
    'something|anything|rather|instead|actually|change of plan|change of plans|plutot|finalement|en fait|quelque chose|quelque chose de|quelque chose d|شي حاجه|chi haja|chi 7aja|i want|i d like|i would like|i ll have|i ll take|we want|we d like|can i have|can i get|can we have|could i have|could i get|i need|get me|bring me|get us|bring us|order us|order|order me|to order|to get|to have|to buy|to eat|eat|have|please|hi|hello|hey|good morning|good evening|i m hungry|i am hungry|we re hungry',
    'je veux|je voudrais|j aimerais|j ai envie de|j ai envie d|on veut|on voudrait|nous voulons|nous voudrions|il me faut|commande|commander|commandez|commande moi|commande nous|commandez nous|livrez moi|livre moi|livrez nous|livre nous|apportez moi|apporte moi|apportez nous|apporte nous|manger|a manger|prendre|livrer|livraison de|livraison d|deliver|delivery of|bonjour|bonsoir|salut|coucou|svp|stp|j ai faim|on a faim|on dine|on mange|est ce que|est ce qu on|je peux avoir|je pourrais avoir|on peut avoir|on pourrait avoir|puis je avoir',
    'اريد|نريد|اود|اطلب|طلب ليا|طلبو ليا|فيا الجوع|فينا الجوع|جاني الجوع|احضر لي|تناول|اكل|بغيت|بغينا|ناكل|ناكلو|جيب ليا|جيبو ليا|صيفط ليا|صيفطو ليا|خاصني|عافاك|من فضلك|السلام عليكم|سلام|جوعان|جيعان|واش ممكن|ممكن|مرحبا|اهلا|صباح الخير|مساء الخير',
    'bghit|bghina|fiya jou3|fia jou3|fiya jo3|tleb liya|tlab liya|nakol|nakel|naklo|jib liya|jib lia|sifet liya|sayfet liya|jibo liya|khassni|khasni|salam|3afak',
  ].join('|'),
)
const articles = oneOf(
  'a|an|the|some|my|our|mon|notre|un|une|des|du|de la|de l|le|la|les|l|شي|chi|wahd|wahed',
)
/** "2 portions of", "جوج ديال". */
const ofThem = oneOf(
  'x|portion of|portion de|portion d|plate of|plat de|assiette de|part de|ديال|د|من|dyal|d|of',
)
/** "Un goûter pour les enfants" is any snack. */
const forWhom = oneOf('for|pour|au lit|in bed|en famille|en amoureux|ensemble|together')
const forMeal = oneOf('for|for my|pour|pour le|pour mon|au|en|ل|l')

/** How many of a dish, and with which words somebody asks for it, is no part of its name. */
function takeBeforeDish(sentence: Sentence, mealAt = Number.POSITIVE_INFINITY) {
  const {words} = sentence
  let at = Math.max(0, sentence.taken.indexOf(false))
  while (at < mealAt && words[at] && isFree(sentence, at)) {
    const count = numberAt(words, at)
    const portions = count && ofThem(words, count.next)
    const article = articles(words, at)
    const next =
      wants(words, at)?.next ??
      portions?.next ??
      (count?.isArticle === false ? count.next : undefined) ??
      (article?.next === mealAt || words[at]!.isMark ? at + 1 : at)
    if (next === at || !isFree(sentence, at, Math.min(next, words.length))) return
    take(sentence, at, next)
    at = next
  }
}

/** The meal that is named, and whether a dish is named with it: "pizza for dinner", "breakfast burrito". */
function mealIn(sentence: Sentence) {
  const {words} = sentence
  for (let at = 0; at < words.length; at++) {
    const meal = meals(words, at)
    if (!meal) continue
    const lead = [1, 2].find(back => forMeal(words, at - back)?.next === at) ?? 0
    const isFor = at > lead && (lead > 0 || meal.pre === 'ل')
    return {...meal, at: at - lead, isFor}
  }
  return undefined
}

interface HeardMeal extends HeardTime {
  /** A dish, or one of the meals of the day: "meal:dinner". */
  what?: string
  /** Where it is brought. */
  door?: Heard<string>
}

/** What people have in the morning, and at any other time. */
const mornings = oneOf(
  'cafe|coffee|latte|cappuccino|espresso|tea|the|lait|milk|jus|juice|croissant|pain|bread|bun|baguette|tartine|toast|brioche|viennoiserie|bagel|muffin|pancake|crepe|waffle|gaufre|donut|beignet|pastry|patisserie|sandwich|panini|omelette|oeuf|egg|yaourt|yogurt|yoghurt|granola|muesli|porridge|cereal|' +
    'قهوه|اتاي|شاي|حليب|عصير|كرواسون|خبز|مسمن|بغرير|حرشه|بيض|اومليط|9ahwa|9ehwa|qahwa|atay|7lib|hlib|3asir|khobz|msemen|msmen|baghrir|beghrir|sfenj|sfnj|سفنج|7archa|harcha|lbid|amlou|bissara|bisara|بيصاره',
)

/** When a dish is brought of which only a number tells when: a couscous "at 8" is for the evening. */
function usualFor(dish: string): Usual {
  const sentence = sentenceOf(dish)
  const part = mealIn(sentence)?.value.part
  return part || !dish || says(sentence, mornings) ? {...OUT, part} : KITCHEN
}

/** What a sentence says of a meal: what, where to and when. `asked` is what was asked for before. */
export function hearMeal(text: string, now: Date, asked = ''): HeardMeal {
  const heard = hearMealAs(text, now, usualFor(asked))
  const isDish = heard.what && !heard.what.startsWith('meal:')
  return isDish ? {...heard, ...hearMealAs(text, now, usualFor(heard.what!))} : heard
}

function hearMealAs(text: string, now: Date, usual: Usual): HeardMeal {
  const said = saidIn(text)
  const meal = mealIn(said)
  const isNamed = (at: number) => meal !== undefined && at >= meal.at && at < meal.next
  // "A midnight snack" is at any time.
  const words = said.words.map((word, at) => (isNamed(at) ? asName(word) : word))
  const sentence = {...said, words}
  const heard = hearTimeIn(sentence, now, meal ? {...OUT, part: meal.value.part} : usual)
  const ahead = {...sentence, taken: [...sentence.taken]}
  takeBeforeDish(ahead, meal?.at)
  const door = takeDoor(sentence, ahead.taken.indexOf(false))
  if (meal?.isFor && isFree(sentence, meal.at, meal.next)) take(sentence, meal.at, meal.next)
  takeBeforeDish(sentence, meal?.at)
  const dish = nameLeft(sentence)
  const named = meal && sentence.text.slice(words[meal.at]!.from, words[meal.next - 1]!.to)
  const isForSome = named && dish.startsWith(named) && forWhom(words, meal.next) !== undefined
  return {
    ...heard,
    door,
    what: meal && (!dish || dish === named || isForSome) ? meal.value.what : dish || undefined,
  }
}
