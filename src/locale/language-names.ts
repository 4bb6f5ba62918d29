import {LANGUAGES} from './languages'

/** Those that the detector tells apart, in French and in Arabic: the phone's engine has no names for them. */
const TABLE = `
af|afrikaans|الأفريقانية
ar|arabe|العربية
az|azerbaïdjanais|الأذربيجانية
be|biélorusse|البيلاروسية
bg|bulgare|البلغارية
bn|bengali|البنغالية
ca|catalan|الكتالانية
cs|tchèque|التشيكية
da|danois|الدانمركية
de|allemand|الألمانية
el|grec|اليونانية
en|anglais|الإنجليزية
es|espagnol|الإسبانية
et|estonien|الإستونية
eu|basque|الباسكية
fi|finnois|الفنلندية
fr|français|الفرنسية
ha|haoussa|الهوسا
he|hébreu|العبرية
hi|hindi|الهندية
hr|croate|الكرواتية
hu|hongrois|الهنغارية
hy|arménien|الأرمنية
id|indonésien|الإندونيسية
is|islandais|الأيسلندية
it|italien|الإيطالية
ja|japonais|اليابانية
ka|géorgien|الجورجية
kk|kazakh|الكازاخستانية
ko|coréen|الكورية
lt|lituanien|الليتوانية
mk|macédonien|المقدونية
mr|marathi|الماراثية
nb|norvégien|النرويجية
nl|néerlandais|الهولندية
pl|polonais|البولندية
pt|portugais|البرتغالية
rn|roundi|الرندي
ro|roumain|الرومانية
ru|russe|الروسية
sk|slovaque|السلوفاكية
sr|serbe|الصربية
sv|suédois|السويدية
tr|turc|التركية
uk|ukrainien|الأوكرانية
vi|vietnamien|الفيتنامية
`

const NAMES = new Map(
  TABLE.trim()
    .split('\n')
    .map(line => {
      const [code2 = '', fr, ar] = line.split('|')
      return [code2, {fr, ar}] as const
    }),
)

/** What readers of the app call a language, within a sentence. */
export function languageName(code2: string, locale: string): string | undefined {
  const names = NAMES.get(code2)
  if (locale === 'fr' || locale === 'ar') return names?.[locale]
  return LANGUAGES.find(language => language.code2 === code2)?.name
}
