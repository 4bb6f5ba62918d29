/** What the assistant says, in the three languages of the app. */
export type Said = readonly [en: string, fr: string, ar: string]

export const sayIn = ([en, fr, ar]: Said, language: string) =>
  language === 'ar' ? ar : language === 'fr' ? fr : en

export const wordOf = (latin: string, arabic: string) =>
  new RegExp(`(?<![\\p{L}\\p{N}])(?:${latin})(?![\\p{L}\\p{N}])|${arabic}`, 'iu')

/** The words by which a question asks for something that can be tried. */
const TRIES = {
  haircut: wordOf('hair ?cuts?|coupe(?: de cheveux)?|coiffeur', 'حلاقة|قصة شعر|أقص شعري|قص شعر'),
  bed: wordOf(
    'beds?|hotels?|rooms?|place for the weekend|lits?|hôtels?|chambres?|logement',
    'سرير|فندق|غرفة|مكان لعطلة',
  ),
  meal: wordOf(
    'breakfast|lunch|we eat|still delivers|kitchens|déjeuner|mange-t-on|qui livre|cuisines',
    'أفطر|أتغدى|نأكل|من يوصل|المطابخ',
  ),
  workshop: wordOf(
    'workshops|on this evening|ateliers|se passe-t-il ce soir',
    'الورشات|يجري هذا المساء',
  ),
  bowl: wordOf('tea bowls?|bols? à thé', 'وعاء شاي|أوعية شاي|أوعية الشاي|وعاء الشاي'),
  post: wordOf('write a post|écrivez une publication', 'اكتب منشور'),
  slow: wordOf('slow|slowly|lent|lentement', 'ببطء|بطيء'),
  long: wordOf('long|longue', 'طويل'),
  refuse: wordOf('refuse|refuser|refuse-moi', 'ارفض|أرفض'),
  half: wordOf('half|moitié|à moitié', 'نصف'),
  fail: wordOf('fail|échoue|échouer', 'افشل|أفشل'),
  cards: wordOf('cards|cartes', 'بطاقات'),
  forms: wordOf('forms|formulaires', 'استمارات|نماذج'),
}

export type Try = keyof typeof TRIES

export const tryOf = (query: string) =>
  (Object.keys(TRIES) as Try[]).find(name => TRIES[name].test(query))
