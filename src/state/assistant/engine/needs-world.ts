import {normalizeArabic} from '@/lib/assistant/words/arabic'

/** Each begins a word and may run on: "book" finds "booking". */
const LATIN = [
  // What things cost, where they are, and when they open.
  'price|prices|cost|cheap|how much|prix|combien|co[uû]te|tarif|pas cher',
  'near|nearby|where|address|restaurant|hotel|caf[eé]|shop|store|où|ou (?:est|sont|puis)|pr[eè]s|adresse|h[oô]tel|magasin|boutique',
  'open(?:ing|s)?|close[sd]?|ouvert|ferm[eé]|horaire',
  'weather|rain|forecast|m[eé]t[eé]o|temps qu|pluie',
  'news|latest|today|tonight|tomorrow|actualit|aujourd|ce soir|demain',
  // The user's own things.
  'my (?:order|booking|reservation|shop|store|product|message|sale|customer|basket|wallet|post|profile)',
  'm(?:es|on|a) (?:commande|r[eé]servation|boutique|magasin|produit|message|vente|client|panier|profil)',
  // What is to be done.
  'buy|order|book|reserve|ride|taxi|deliver|pay|sell|find me|appointment|haircut',
  'achet|achat|command|r[eé]serv|trajet|livr|pay|vend|trouve|rendez-vous|coupe de',
]
const ARABIC = [
  'سعر|ثمن|كم يكلف|بكم|رخيص|اين|قرب|قريب|عنوان|مطعم|فندق|مقهى|متجر|محل',
  'مفتوح|مغلق|يفتح|يغلق|مواعيد|طقس|مطر|اخبار|اليوم|الليله|غدا',
  'طلبي|طلباتي|حجزي|حجوزاتي|متجري|منتجاتي|رسائلي|مبيعاتي|سلتي',
  'اشتر|شراء|اطلب|احجز|حجز|توصيل|تاكسي|رحله|ادفع|بيع|ابيع|موعد|حلاقه',
]

const LATIN_RULE = new RegExp(`(?<![\\p{L}\\p{N}])(?:${LATIN.join('|')})`, 'iu')
const ARABIC_RULE = new RegExp(normalizeArabic(ARABIC.join('|')))

/** Whether an answer needs what only the backend can look up or do. */
export const needsWorld = (words: string) =>
  LATIN_RULE.test(words) || ARABIC_RULE.test(normalizeArabic(words))
