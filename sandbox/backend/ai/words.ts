import {askedIn} from './asked'

/** What the assistant says, in the three languages of the app. */
export type Said = readonly [en: string, fr: string, ar: string]

export const sayIn = ([en, fr, ar]: Said, language: string) =>
  language === 'ar' ? ar : language === 'fr' ? fr : en

export const wordOf = (latin: string, arabic: string) =>
  new RegExp(`(?<![\\p{L}\\p{N}])(?:${latin})(?![\\p{L}\\p{N}])|${arabic}`, 'iu')

/** Somebody says this, and nothing else. */
const alone = (words: string) => new RegExp(`^\\P{L}*(?:${words})\\P{L}*$`, 'iu')

/** The words by which a question asks for something that can be tried. */
const TRIES = {
  hello: alone(
    'hello|hi|hey|help|what can you do|bonjour|bonsoir|salut|aide|que (?:peux-tu|pouvez-vous) faire|salam|السلام عليكم|سلام|مرحبا|ماذا تفعل',
  ),
  thanks: alone('thanks|thank you|merci(?: beaucoup)?|شكرا|شكرًا|choukran|chokran'),
  order: wordOf(
    'my orders?|ma commande|mes commandes|l?commandes? dyali|lcommandes?|t?talab(?:iya)? dyali',
    'طلبي|طلبيتي|طلباتي|الطلبية ديالي|الكوموند|كوموند ديالي',
  ),
  haircut: wordOf(
    'hair ?cuts?|hairdressers?|barbers?|coupe(?: de cheveux)?|coiffeu(?:r|se)|n7ss?en|7ella[9q]',
    'حلاق|قصة شعر|أقص شعري|قص شعر|نحسن شعر|بغيت نحسن',
  ),
  ride: wordOf(
    '(?<!(?:camel|horse) )rides?|taxis?|drive me|take me to|trajet|chauffeur|emm[eè]ne[rz]?|wess?elni',
    'تاكسي|طاكسي|وصلني|توصلني|ديني ل',
  ),
  bed: wordOf(
    'beds?(?! ?(?:linen|sheets?|covers?))|hotels?|rooms?|place for the weekend|place to (?:stay|sleep)|riads?|apartments?|(?<!(?<!besoin|envie) de )lits?|hôtels?|chambres?|logement|appartements?|(?<!(?:a|the|little|every) )bit|l?kra',
    'سرير|فندق|غرفة|مكان لعطلة|شقة|للكرا|نبات',
  ),
  meal: wordOf(
    'breakfast|lunch|dinner|hungry|(?:we|to|i) eat|still delivers|kitchens|restaurants?|quiet place|cafes?|snack bars?|food trucks?|d[eé]jeuner|d[iî]ner|manger?|faim|mange-t-on|qui livre|cuisines|restos?|endroit calme|n[ae]kol|makla|ftour|l?3cha',
    'أفطر|أتغدى|نأكل|ناكل|ماكلة|آكل|عشاء|العشا|غداء|جوعان|الجوع|مطعم|من يوصل|المطابخ|مكان هادئ|مقهى',
  ),
  workshop: wordOf(
    'workshops|on this evening|two free hours|ateliers|se passe-t-il ce soir|deux heures libres',
    'الورشات|يجري هذا المساء|ساعتين من الفراغ',
  ),
  outing: wordOf(
    'we go this weekend|weekend trips?|pourrions-nous aller|sorties? du week-end',
    'نذهب في عطلة|رحلات نهاية الأسبوع',
  ),
  market: wordOf('which market|quel marché', 'أي سوق'),
  next: wordOf(
    'not forget today|prepare for tomorrow|pas oublier aujourd’hui|préparer pour demain',
    'ألا أنساه اليوم|أجهز للغد',
  ),
  day: wordOf('plan my day|organisez ma journée', 'خطط ليومي'),
  cook: wordOf('cook with what i have|cuisiner avec ce que j’ai', 'أطبخ بما لدي'),
  story: wordOf('short story|courte histoire', 'قصة قصيرة'),
  bowl: wordOf('tea bowls?|bols? à thé', 'وعاء شاي|أوعية شاي|أوعية الشاي|وعاء الشاي'),
  post: wordOf('write a post|écrivez une publication', 'اكتب منشور'),
  slow: alone('slow|slowly|lent|lentement|ببطء|بطيء'),
  long: alone('long|longue|طويل'),
  refuse: alone('refuse|refuser|refuse-moi|ارفض|أرفض'),
  half: alone('half|moitié|à moitié|نصف'),
  fail: alone('fail|échoue|échouer|افشل|أفشل'),
  cards: alone('cards|cartes|بطاقات'),
  forms: alone('forms|formulaires|استمارات|نماذج'),
}

export type Try = keyof typeof TRIES

const NAMES = Object.keys(TRIES) as Try[]

/** A lamp for one's room is no room. */
const isForRoom = (query: string) =>
  askedIn(query).terms.find(({said}) => TRIES.bed.test(said))?.isExtra

export const tryOf = (query: string) =>
  NAMES.find(name => TRIES[name].test(query) && !(name === 'bed' && isForRoom(query)))
