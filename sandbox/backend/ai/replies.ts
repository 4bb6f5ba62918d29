import {hearRide} from '@/lib/sentences/ways'
import type {World} from '../../world/world'
import {askedIn} from './asked'
import {buyerCards, type Card, ordersFor, rideCard, waitingFor} from './cards'
import {exchangeFor, weekFor} from './exchange'
import {sellerCards} from './forms'
import {lookFor} from './look'
import type {Offer} from './offers'
import {thingIn} from './thing'
import {type Said, sayIn, type Try, tryOf} from './words'

export type Reply = {text: string; cards: Card[]; tries?: Try}

const LONG_PIECES = 2000
const PARAGRAPH = 50

const TEXTS: Record<Try | 'else' | 'pictures', Said> = {
  hello: [
    'Hello! Ask me for a thing, a meal, a bed, a lesson or a ride, and I look for it. What do you need?',
    'Bonjour ! Demandez-moi un objet, un repas, un lit, un cours ou une course, et je cherche. De quoi avez-vous besoin ?',
    'مرحبًا! اطلب مني غرضًا أو وجبة أو سريرًا أو درسًا أو توصيلة، وأبحث لك. ماذا تحتاج؟',
  ],
  thanks: ['With pleasure.', 'Avec plaisir.', 'بكل سرور.'],
  order: ['This is what you ordered last.', 'Voici vos dernières commandes.', 'هذه آخر طلباتك.'],
  ride: [
    'A driver can take you. Open the ride, say where to, and they name their price.',
    'Un chauffeur peut vous emmener. Ouvrez la course, dites où vous allez, et il donne son prix.',
    'يمكن لسائق أن يوصلك. افتح الرحلة وقل إلى أين، وسيخبرك بالسعر.',
  ],
  haircut: [
    'I know who has time. Choose, and I keep the hour for you.',
    'Je sais qui a de la place. Choisissez, et je vous garde l’heure.',
    'أعرف من لديه وقت. اختر، وأحجز لك الساعة.',
  ],
  bed: [
    'I know of a bed. Say for which nights, and it is yours.',
    'J’ai trouvé un lit. Dites-moi pour quelles nuits, et il est à vous.',
    'وجدت سريرًا. اختر الليالي، وهو لك.',
  ],
  meal: ['This is open now.', 'Voici ce qui est ouvert maintenant.', 'هذا مفتوح الآن.'],
  workshop: [
    'Here you can try your hand at something.',
    'Ici, vous pouvez mettre la main à la pâte.',
    'هنا يمكنك أن تجرّب شيئًا بيديك.',
  ],
  outing: [
    'Somebody who knows the way takes you along.',
    'Quelqu’un qui connaît le chemin vous emmène.',
    'يأخذك من يعرف الطريق.',
  ],
  market: [
    'This is the market. Its page tells whether it is open now.',
    'Voici le marché. Sa page dit s’il est ouvert maintenant.',
    'هذا هو السوق. صفحته تقول هل هو مفتوح الآن.',
  ],
  next: [
    'This is what you have booked and ordered.',
    'Voici ce que vous avez réservé et commandé.',
    'هذا ما حجزته وما طلبته.',
  ],
  day: [
    'Begin with what you would rather put off, and stop at one. Your break could be here.',
    'Commencez par ce que vous préférez remettre, et arrêtez-vous à une heure. Votre pause pourrait être ici.',
    'ابدأ بما تود تأجيله، وتوقف عند الواحدة. يمكن أن تكون استراحتك هنا.',
  ],
  cook: [
    'With eggs, tomatoes and an onion: soften the onion, add the tomatoes and cumin, break the eggs into it, and put the lid on for five minutes. What else do you have?',
    'Avec des œufs, des tomates et un oignon : faites fondre l’oignon, ajoutez les tomates et du cumin, cassez-y les œufs et couvrez cinq minutes. Qu’avez-vous d’autre ?',
    'بالبيض والطماطم وبصلة: ليّن البصلة، وأضف الطماطم والكمون، واكسر البيض فوقها، وغطها خمس دقائق. ماذا لديك أيضًا؟',
  ],
  story: [
    'A lamp in Ouarzazate was afraid of the dark. Each evening it waited until somebody lit it, and then it saw no dark anywhere. “So I was wrong,” it said, and shone until everybody slept. Good night.',
    'À Ouarzazate, une lampe avait peur du noir. Chaque soir, elle attendait qu’on l’allume, et alors elle ne voyait plus de noir nulle part. « Je me trompais donc », dit-elle, et elle brilla jusqu’à ce que tout le monde dorme. Bonne nuit.',
    'كان في ورزازات مصباح يخاف الظلام. كان ينتظر كل مساء حتى يوقده أحد، فلا يرى ظلامًا في أي مكان. قال: «كنت مخطئًا إذن»، وأضاء حتى نام الجميع. تصبح على خير.',
  ],
  bowl: [
    'Here are two that hold a generous tea.',
    'En voici deux qui tiennent un grand thé.',
    'هذان اثنان يسعان شايًا وافرًا.',
  ],
  post: [
    'Fresh from the workshop: new pieces are in the shop, each one a little different. Come and choose yours.',
    'Tout juste sorties de l’atelier : de nouvelles pièces sont en boutique, chacune un peu différente. Venez choisir la vôtre.',
    'من الورشة مباشرة: قطع جديدة في المتجر، ولكل واحدة فروقها الصغيرة. تعالوا واختاروا قطعتكم.',
  ],
  slow: [
    'I am in no hurry. Each word walks to you on its own feet, and looks around on the way.',
    'Je ne suis pas pressé. Chaque mot vient à pied et regarde le paysage.',
    'لست مستعجلًا. كل كلمة تمشي إليك على مهل وتنظر حولها في الطريق.',
  ],
  long: [
    'The road goes on, past the harbour and the old walls. ',
    'La route continue, après le port et les vieux murs. ',
    'الطريق يمتد بعد المرسى والأسوار القديمة. ',
  ],
  refuse: [
    'I can’t help with this. Ask me something else.',
    'Je ne peux pas vous aider pour cela. Demandez-moi autre chose.',
    'لا أستطيع مساعدتك في هذا. اسألني عن شيء آخر.',
  ],
  half: ['It begins well, and then', 'Cela commence bien, et puis', 'البداية جيدة، ثم'],
  fail: ['', '', ''],
  cards: ['One card of each kind.', 'Une carte de chaque sorte.', 'بطاقة من كل نوع.'],
  forms: ['Something for each hand.', 'De quoi occuper les mains.', 'شيء لكل يد.'],
  else: [
    'Good question. I would **start small**, look at what works, and go on from there:\n\n- today, one step\n- tomorrow, the next\n\nShall I look for something near you?',
    'Bonne question. Je **commencerais petit**, je regarderais ce qui marche, puis je continuerais :\n\n- aujourd’hui, un pas\n- demain, le suivant\n\nVoulez-vous que je cherche près de chez vous ?',
    'سؤال جيد. كنت **سأبدأ بخطوة صغيرة**، ثم أرى ما ينجح وأكمل:\n\n- اليوم خطوة\n- وغدًا التالية\n\nهل أبحث لك عن شيء قريب؟',
  ],
  pictures: [
    'A fine picture. Good light, and somebody took their time.',
    'Une belle image. Bonne lumière, et quelqu’un a pris son temps.',
    'صورة جميلة. ضوء جيد، ومن التقطها لم يستعجل.',
  ],
}

/** The card opens the ride without the place. */
const RIDE_TO: Said = [
  'A driver can take you. Open the ride, and enter “{where}” at “Where to?”. Drivers then name their price.',
  'Un chauffeur peut vous emmener. Ouvrez la course, et saisissez « {where} » à « Où allez-vous ? ». Les chauffeurs donnent alors leur prix.',
  'يمكن لسائق أن يوصلك. افتح الرحلة واكتب «{where}» عند «إلى أين؟»، ثم يخبرك السائقون بالسعر.',
]

const GREETING: Said = ['Hello{name}.', 'Bonjour{name}.', 'مرحبًا{name}.']
const OFFER: Said = ['What can I do for you?', 'Que puis-je faire pour vous ?', 'بم أخدمك؟']
const FIRST: Said = [
  '{what}: shall we begin with that?',
  '{what} : on commence par cela ?',
  '{what}: هل نبدأ بهذا؟',
]

/** The app asks for a line with which its own page greets people. */
function greetingFor({query, language}: Question): string | undefined {
  if (!/^It is .* where the person is\./.test(query)) return
  const name = /Their name is (.+?)\. (?:Waiting|Nothing)/.exec(query)?.[1]
  const what = /most pressing first: (.+?)(?:; |\. Greet)/.exec(query)?.[1]
  const hello = sayIn(GREETING, language).replace('{name}', () => (name ? ` ${name}` : ''))
  const more = what ? sayIn(FIRST, language).replace('{what}', () => what) : sayIn(OFFER, language)
  return `${hello} ${more}`
}

const IDLE: Said = [
  'You have booked nothing, and no order is on its way. Is there something else to think of?',
  'Vous n’avez rien réservé, et aucune commande n’est en route. Y a-t-il autre chose à prévoir ?',
  'لا حجز لديك ولا طلب في الطريق. هل هناك شيء آخر تفكر فيه؟',
]

const NO_ORDER: Said = [
  'You have not ordered anything yet. What are you looking for?',
  'Vous n’avez encore rien commandé. Que cherchez-vous ?',
  'لم تطلب شيئًا بعد. عمّ تبحث؟',
]
const LISTING: Said = [
  'Check this, and create it. Then add a photo in your shop, and people see it.',
  'Vérifiez ceci, puis créez l’annonce. Ajoutez ensuite une photo dans votre boutique, et tout le monde la verra.',
  'راجع هذا ثم أنشئ الإعلان. بعدها أضف صورة في متجرك ليراه الناس.',
]
const FIRST_SALE: Said = [
  'You can sell it here. Open your shop, and show me a photo of it.',
  'Vous pouvez le vendre ici. Ouvrez votre boutique, et montrez-moi une photo.',
  'يمكنك بيعه هنا. افتح متجرك، وأرني صورة له.',
]

/** Whoever sells something has it listed, or opens a shop for it. */
function listingFor(world: World, did: string, {query, language}: Question): Reply {
  const hasShop = world.market.stores.some(one => one.sellerDid === did && one.storeName)
  if (!hasShop) {
    return {text: sayIn(FIRST_SALE, language), cards: [{type: 'start-store', seed: query}]}
  }
  const about = {description: '', currency: 'MAD', stock: 1, images: [], ...thingIn(query)}
  const form = {type: 'product-form', interactive: true, ...about}
  return {text: sayIn(LISTING, language), cards: [form]}
}

type Question = {query: string; language: string; source?: string; hasPictures?: boolean}

const HANDS_ON = ['crafts', 'food', 'art']

/** What some of the questions want, whatever else they say. */
const WANTED: Partial<Record<Try, (offer: Offer) => boolean>> = {
  haircut: ({category}) => category === 'hair',
  bed: ({kind}) => kind === 'stay',
  meal: ({kind}) => kind === 'kitchen',
  workshop: ({kind, category}) => kind === 'service' && HANDS_ON.includes(category ?? ''),
  outing: ({kind, category}) => kind === 'service' && category === 'tours',
  market: ({kind, title}) => kind === 'shop' && title.startsWith('Souk'),
  day: ({kind}) => kind === 'kitchen',
  bowl: ({kind, title}) => kind === 'product' && /bowl|tea|sugar/i.test(title),
}
/** Where people speak of their shop, or of what they read, nobody looks for anything else. */
const BUSY = ['studio', 'library']

export function replyTo(world: World, did: string, question: Question): Reply {
  const {query, language, source = '', hasPictures} = question
  const tries = tryOf(query)
  const greeting = greetingFor(question)
  if (greeting) return {text: greeting, cards: [], tries}
  const ofShop = source === 'studio' ? exchangeFor(question) : weekFor(world, did, question)
  if (ofShop && (!tries || tries === 'order')) return ofShop
  const {isSelling, isKnowledge, terms} = askedIn(query)
  if (isSelling && !isKnowledge && terms.length && !BUSY.includes(source))
    return listingFor(world, did, question)
  const goal = tries === 'ride' && hearRide(query, new Date()).way.to?.value
  const text = goal
    ? sayIn(RIDE_TO, language).replace('{where}', () => goal)
    : sayIn(TEXTS[tries ?? (hasPictures ? 'pictures' : 'else')], language)
  const isWanted = tries && WANTED[tries]
  const wanted = isWanted && {isWanted, text, most: tries === 'meal' ? 3 : 2}
  const isLooking = wanted || !(tries || hasPictures || BUSY.includes(source))
  const looked = isLooking && lookFor(world, did, question, wanted)
  if (looked) return {...looked, tries}
  const cards: Partial<Record<Try, () => Card[]>> = {
    order: () => ordersFor(world, did),
    ride: () => [rideCard(world, did)],
    next: () => waitingFor(world, did),
    cards: () => buyerCards(world, did, language),
    forms: () => sellerCards(world, did),
  }
  const made = (tries && cards[tries]?.()) ?? []
  if (tries === 'next' && !made.length) return {text: sayIn(IDLE, language), cards: []}
  if (tries === 'order' && !made.length) return {text: sayIn(NO_ORDER, language), cards: []}
  return {text: tries === 'long' ? longText(text) : text, cards: made, tries}
}

/** Of so many words that nobody reads it to the end. */
function longText(line: string) {
  const words = line.trim().split(' ')
  const at = (index: number) => words[index % words.length]
  const paragraph = (from: number) =>
    Array.from({length: PARAGRAPH}, (_, index) => at(from + index)).join(' ')
  return Array.from({length: LONG_PIECES / PARAGRAPH}, (_, index) =>
    paragraph(index * PARAGRAPH),
  ).join('\n\n')
}

/** As it goes over the line: a word at a time, with the blank before it. */
export const piecesOf = (text: string) => text.match(/\s*\S+/g) ?? []
