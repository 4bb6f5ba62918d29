import {roundMoney} from '@/lib/currency/sums'
import {storeUrl} from '@/lib/links/urls'
import {waDigits} from '@/lib/numbers/phone'
import {inAddress} from '@/lib/strings/text'
import {givenName} from '@/lib/trade/shop-name'
import {formatMoney, type MessageLang, messageLang} from './message-language'
import type {Sale} from './sale'
import {whenForBuyer} from './when'

/** What a seller's messages say of the shop. */
export interface SellerStore {
  storeName: string | null
  sellerCountry: string | null
  storeLanguage: string | null
  paymentInstructions: string | null
  shopUrl: string | null
}

export function sellerStoreOf(
  profile: unknown,
  handle?: string | null,
): SellerStore | Pick<SellerStore, 'shopUrl'> | null {
  const shopUrl = handle && !handle.startsWith('did:') ? storeUrl(handle) : null
  if (typeof profile !== 'object' || profile === null) return shopUrl ? {shopUrl} : null
  const text = (name: string) => {
    const value = (profile as Record<string, unknown>)[name]
    return typeof value === 'string' ? value : null
  }
  return {
    storeName: text('storeName'),
    // Whoever takes cash alone never said where they are paid.
    sellerCountry: text('sellerCountry') ?? text('country'),
    storeLanguage: text('storeLanguage'),
    paymentInstructions: text('paymentInstructions'),
    shopUrl,
  }
}

interface Words {
  hello: (name?: string) => string
  /** Goes on from the greeting. */
  thisIs: (store: string) => string
  quote: (item: string) => string
  /** Says nothing of a yes: the order may still wait for it. */
  orderConfirmed: (item: string, amount: string, number: string | null) => string
  bookingConfirmed: (item: string, when: string, amount: string) => string
  aboutOrder: (item: string, number: string | null) => string
  aboutBooking: (item: string, when: string) => string
  payAtDelivery: string
  payAtPickup: string
  payAtVisit: string
  /** A deposit has been paid. */
  restAtVisit: (due: string) => string
  shopPage: (link: string) => string
}

/** The catalogues speak the language of the app; these speak that of the shop. */
const WORDS: Record<MessageLang, Words> = {
  en: {
    hello: name => (name ? `Hello ${name},` : 'Hello,'),
    thisIs: store => `this is ${store}.`,
    quote: item => `“${item}”`,
    orderConfirmed: (item, amount, number) =>
      `We have your order${number ? ` no. ${number}` : ''}: ${item}, ${amount}.`,
    bookingConfirmed: (item, when, amount) => `We have your booking: ${item}, ${when}, ${amount}.`,
    aboutOrder: (item, number) =>
      `I am writing about your order${number ? ` no. ${number}` : ''}: ${item}.`,
    aboutBooking: (item, when) => `I am writing about your booking: ${item}, ${when}.`,
    payAtDelivery: 'You pay when it arrives.',
    payAtPickup: 'You pay when you pick it up.',
    payAtVisit: 'You pay when you come.',
    restAtVisit: due => `Your deposit has arrived; ${due} is left to pay when you come.`,
    shopPage: link => `Our shop: ${link}`,
  },
  fr: {
    hello: name => (name ? `Bonjour ${name},` : 'Bonjour,'),
    thisIs: store => `c’est ${store}.`,
    quote: item => `«\u00a0${item}\u00a0»`,
    orderConfirmed: (item, amount, number) =>
      `Nous avons bien reçu votre commande${number ? ` nº\u00a0${number}` : ''}\u00a0: ${item}, ${amount}.`,
    bookingConfirmed: (item, when, amount) =>
      `Nous avons bien reçu votre réservation\u00a0: ${item}, ${when}, ${amount}.`,
    aboutOrder: (item, number) =>
      `Je vous écris au sujet de votre commande${number ? ` nº\u00a0${number}` : ''}\u00a0: ${item}.`,
    aboutBooking: (item, when) =>
      `Je vous écris au sujet de votre réservation\u00a0: ${item}, ${when}.`,
    payAtDelivery: 'Vous payez à la livraison.',
    payAtPickup: 'Vous payez au retrait.',
    payAtVisit: 'Vous payez sur place.',
    restAtVisit: due => `Votre acompte est bien arrivé\u00a0; il reste ${due} à payer sur place.`,
    shopPage: link => `Notre boutique\u00a0: ${link}`,
  },
  ar: {
    hello: name => (name ? `مرحبًا ${name}،` : 'مرحبًا،'),
    thisIs: store => `معك ${store}.`,
    quote: item => `«${item}»`,
    orderConfirmed: (item, amount, number) =>
      `وصلنا طلبك${number ? ` رقم ${number}` : ''}: ${item}، ${amount}.`,
    bookingConfirmed: (item, when, amount) => `وصلنا حجزك: ${item}، ${when}، ${amount}.`,
    aboutOrder: (item, number) => `أكتب إليك بخصوص طلبك${number ? ` رقم ${number}` : ''}: ${item}.`,
    aboutBooking: (item, when) => `أكتب إليك بخصوص حجزك: ${item}، ${when}.`,
    payAtDelivery: 'الدفع عند الاستلام.',
    payAtPickup: 'الدفع عند استلامه من المتجر.',
    payAtVisit: 'الدفع عند الحضور.',
    restAtVisit: due => `وصلنا العربون، ويبقى ${due} تدفعه عند حضورك.`,
    shopPage: link => `متجرنا: ${link}`,
  },
}

interface WhatsAppMessage {
  /** The buyer's number, as digits. */
  to: string
  text: string
  url: string
  lang: MessageLang
}

function paymentLines(sale: Sale, words: Words, lang: MessageLang, instructions?: string | null) {
  if (sale.pay !== 'delivery' && sale.pay !== 'visit') return []
  const {total, captured, currency} = sale
  const due = formatMoney(roundMoney(total - captured, currency), currency, lang)
  const atVisit = captured > 0 ? words.restAtVisit(due) : words.payAtVisit
  const atDoor = sale.isFetched ? words.payAtPickup : words.payAtDelivery
  return [sale.pay === 'delivery' ? atDoor : atVisit, instructions?.trim()]
}

/** A message to the buyer, ready to be sent; nothing where no number is known. */
export function saleWhatsApp(
  sale: Sale,
  store: Partial<SellerStore> | null,
  language: string,
  placeZone?: string,
): WhatsAppMessage | null {
  // Read as one of the seller's country, a number from abroad belongs to a stranger.
  const to = waDigits(sale.buyerPhone, sale.country ?? store?.sellerCountry)
  if (!to) return null
  const lang = messageLang(store?.storeLanguage || language)
  const words = WORDS[lang]
  const {kind, quantity, total, currency, number, state} = sale
  const title = sale.title.trim()
  const item = words.quote(quantity > 1 ? `${title} × ${quantity}` : title)
  const amount = formatMoney(total, currency, lang)
  const isLive = state === 'to_confirm' || state === 'open'
  const storeName = givenName(store?.storeName)
  const greeting = [words.hello(sale.buyerName), storeName && words.thisIs(storeName)]
  const body = () => {
    if (kind === 'order') {
      return isLive ? words.orderConfirmed(item, amount, number) : words.aboutOrder(item, number)
    }
    const when = whenForBuyer(lang, sale, placeZone)
    return isLive ? words.bookingConfirmed(item, when, amount) : words.aboutBooking(item, when)
  }
  const text = [
    greeting.filter(Boolean).join(' '),
    body(),
    ...(isLive ? paymentLines(sale, words, lang, store?.paymentInstructions) : []),
    store?.shopUrl && words.shopPage(store.shopUrl),
  ]
    .filter(Boolean)
    .join('\n')
  return {to, text, url: `https://wa.me/${to}?text=${inAddress(text)}`, lang}
}
