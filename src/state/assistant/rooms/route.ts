type AskIntentKind = 'orders' | 'metric' | 'book' | 'shop' | 'general'

type BarRoute = {kind: 'utility-search'; q: string} | {kind: 'vorn'; intent: AskIntentKind}

/** Somebody's handle, or a topic: it is looked up, however long the words around it. */
const UTILITY = /^(?:@[\w.-]+|#[\p{L}\p{N}_]+)$/u

/** The first that occurs counts. */
const INTENTS: readonly (readonly [AskIntentKind, readonly string[]])[] = [
  ['orders', ['order', 'delivery', 'parcel', 'commande', 'livraison', 'colis', 'طلب', 'توصيل']],
  [
    'metric',
    [
      'sales',
      'revenue',
      'earn',
      'visitors',
      'how many',
      'how much did',
      'ventes',
      'revenu',
      'gagn',
      'visiteurs',
      'combien de',
      'مبيعات',
      'أرباح',
      'زوار',
      'كم عدد',
    ],
  ],
  [
    'book',
    [
      'booking',
      'book ',
      'appointment',
      'reserve',
      'haircut',
      'réserv',
      'rendez-vous',
      'coiffeur',
      'حجز',
      'احجز',
      'موعد',
      'حلاق',
    ],
  ],
  ['shop', ['buy', 'price', 'cheap', 'gift', 'achet', 'prix', 'cadeau', 'اشتر', 'سعر', 'هدية']],
]

const LONGEST_SEARCH = 2

/** Whether words that were typed in a bar are looked up, or are a question to the assistant. */
export function routeBarInput(input: string): BarRoute {
  const q = input.trim()
  if (UTILITY.test(q)) return {kind: 'utility-search', q: q.replace(/^@/, '')}
  const lower = `${q.toLowerCase()} `
  const intent = INTENTS.find(([, words]) => words.some(word => lower.includes(word)))?.[0]
  const isShort = q.split(/\s+/).length <= LONGEST_SEARCH && !/[?؟]/.test(q)
  if (isShort && !intent) return {kind: 'utility-search', q}
  return {kind: 'vorn', intent: intent ?? 'general'}
}
