/** A text in English, French and Arabic. */
export type Said = readonly [string, string, string]

export type Template = {
  key: string
  vertical: string
  title: Said
  tagline: Said
  /** Words by which people ask for it, besides its texts. */
  words: string
  icon: string
  services: Offered[]
  resources: {key: string; kind: 'room' | 'staff'; name: Said; skills: string[]}[]
}

type Offered = {
  key: string
  title: Said
  /** What the owner receives, in dirhams. */
  price: number
  minutes: number
  capacity: number
  emoji: string
  unit?: 'night'
}

export const CURRENCY = 'MAD'
export const CHECK_IN = '15:00:00'
export const CHECK_OUT = '11:00:00'

const offer = (
  key: string,
  emoji: string,
  title: Said,
  price: number,
  minutes: number,
  capacity = 1,
): Offered => ({key, emoji, title, price, minutes, capacity})

const PER_NIGHT: Said = [' (per night)', ' (par nuit)', ' (لليلة)']
const room = (key: string, emoji: string, title: Said, price: number, capacity: number) => ({
  ...offer(key, emoji, title, price, 1440, capacity),
  title: title.map((text, at) => text + PER_NIGHT[at]) as unknown as Said,
  unit: 'night' as const,
})

/** One room, behind its own door. */
const door = (key: string, name: Said, service: string) => ({
  key,
  name,
  kind: 'room' as const,
  skills: [service],
})

const OWNER: Said = ['You', 'Vous', 'أنت']
const owner = (services: Offered[]) => ({
  key: 'owner',
  kind: 'staff' as const,
  name: OWNER,
  skills: services.map(({key}) => key),
})

const byOwner = (template: Omit<Template, 'resources'>): Template => ({
  ...template,
  resources: [owner(template.services)],
})

export const TEMPLATES: Template[] = [
  {
    key: 'stay',
    vertical: 'stay',
    icon: '🛏️',
    title: ['A place to stay', 'Un endroit où dormir', 'مكان للإقامة'],
    tagline: [
      'Rooms, nights and keys in one calendar',
      'Chambres, nuits et clés dans un seul calendrier',
      'الغرف والليالي والمفاتيح في تقويم واحد',
    ],
    words:
      'riad guesthouse hotel hostel room maison d’hôtes chambre hôtel auberge رياض فندق غرف دار',
    services: [
      room('standard-room', '🛏️', ['Standard room', 'Chambre standard', 'غرفة عادية'], 300, 2),
      room('family-room', '👨‍👩‍👧', ['Family room', 'Chambre familiale', 'غرفة عائلية'], 480, 4),
      room('dorm-bed', '🎒', ['Bed in a dorm', 'Lit en dortoir', 'سرير في مهجع'], 120, 1),
    ],
    resources: [
      {key: 'owner', kind: 'staff', name: OWNER, skills: []},
      door('room-1', ['Room 1', 'Chambre 1', 'الغرفة 1'], 'standard-room'),
      door('room-2', ['Room 2', 'Chambre 2', 'الغرفة 2'], 'standard-room'),
      door('room-3', ['Room 3', 'Chambre 3', 'الغرفة 3'], 'family-room'),
      door('dorm', ['Dorm', 'Dortoir', 'المهجع'], 'dorm-bed'),
    ],
  },
  byOwner({
    key: 'salon',
    vertical: 'salon',
    icon: '💇',
    title: ['Hair and beauty', 'Coiffure et beauté', 'شعر وتجميل'],
    tagline: [
      'Chairs, cuts and colours, by appointment',
      'Fauteuils, coupes et couleurs, sur rendez-vous',
      'قص وصبغ وتصفيف، بموعد',
    ],
    words: 'salon barber hairdresser nails coiffeur barbier ongles صالون حلاق',
    services: [
      offer('cut', '💇', ['Haircut', 'Coupe', 'قص الشعر'], 100, 45),
      offer('colour', '🎨', ['Colour', 'Coloration', 'صبغة'], 350, 120),
      offer('blow-dry', '💨', ['Blow-dry', 'Brushing', 'تصفيف'], 80, 30),
    ],
  }),
  byOwner({
    key: 'spa',
    vertical: 'spa',
    icon: '🧖',
    title: ['Spa and hammam', 'Spa et hammam', 'سبا وحمّام'],
    tagline: [
      'Steam, soap and an hour without a phone',
      'Vapeur, savon noir et une heure sans téléphone',
      'بخار وصابون بلدي وساعة بلا هاتف',
    ],
    words: 'spa massage hammam wellness bien-être تدليك حمام',
    services: [
      offer('hammam', '🛁', ['Hammam with scrub', 'Hammam et gommage', 'حمّام مع تقشير'], 150, 60),
      offer('massage', '💆', ['Massage', 'Massage', 'تدليك'], 300, 60),
      offer('facial', '🧴', ['Facial', 'Soin du visage', 'عناية بالوجه'], 250, 45),
    ],
  }),
  byOwner({
    key: 'freelancer',
    vertical: 'freelancer',
    icon: '🧑‍💻',
    title: ['Lessons and advice', 'Cours et conseil', 'دروس واستشارات'],
    tagline: [
      'Your time, by the hour or by the day',
      'Votre temps, à l’heure ou à la journée',
      'وقتك، بالساعة أو باليوم',
    ],
    words:
      'coach lesson teacher consultant photographer guide cours professeur photographe درس أستاذ مصور',
    services: [
      offer('hour', '🕐', ['One hour', 'Une heure', 'ساعة واحدة'], 200, 60),
      offer('half-day', '🌤️', ['Half a day', 'Une demi-journée', 'نصف يوم'], 700, 240),
      offer('day', '☀️', ['A whole day', 'Une journée entière', 'يوم كامل'], 1300, 480),
    ],
  }),
  byOwner({
    key: 'trades',
    vertical: 'trades',
    icon: '🔧',
    title: ['Repairs at home', 'Travaux à domicile', 'إصلاحات منزلية'],
    tagline: [
      'For everything that drips, sticks or sparks',
      'Pour tout ce qui goutte, coince ou fait des étincelles',
      'لكل ما يقطر أو يعلق أو يشرر',
    ],
    words:
      'plumber electrician painter repair plombier électricien peintre réparation سباك كهربائي صباغ',
    services: [
      offer('visit', '🔎', ['Visit and quote', 'Visite et devis', 'زيارة وتقدير'], 100, 60),
      offer('repair', '🔧', ['Small repair', 'Petite réparation', 'إصلاح بسيط'], 250, 90),
      offer(
        'half-day',
        '🧰',
        ['Half a day of work', 'Demi-journée de travail', 'نصف يوم عمل'],
        600,
        240,
      ),
    ],
  }),
  byOwner({
    key: 'automotive',
    vertical: 'automotive',
    icon: '🚗',
    title: ['Cars and scooters', 'Autos et scooters', 'سيارات ودراجات'],
    tagline: [
      'Wash, service and small wonders',
      'Lavage, entretien et petits miracles',
      'غسيل وصيانة ومعجزات صغيرة',
    ],
    words: 'garage car wash mechanic voiture mécanicien lavage ميكانيكي غسل السيارات كراج',
    services: [
      offer(
        'wash',
        '🧽',
        ['Wash, inside and out', 'Lavage intérieur et extérieur', 'غسيل من الداخل والخارج'],
        80,
        45,
      ),
      offer('oil', '🛢️', ['Oil and filters', 'Vidange et filtres', 'زيت ومصافٍ'], 300, 60),
      offer('check', '🩺', ['A good look at it', 'Un contrôle complet', 'فحص شامل'], 150, 45),
    ],
  }),
  {
    key: 'ecommerce',
    vertical: 'ecommerce',
    icon: '🛍️',
    title: ['A shop', 'Une boutique', 'متجر'],
    tagline: [
      'Things on a shelf, and parcels on their way',
      'Des choses en rayon et des colis en route',
      'أشياء على الرف وطرود في الطريق',
    ],
    words: 'shop store boutique magasin crafts pottery clothes vêtements artisanat متجر ملابس',
    services: [],
    resources: [],
  },
  {
    key: 'creator',
    vertical: 'creator',
    icon: '🎨',
    title: ['Things I make', 'Ce que je crée', 'ما أبدعه'],
    tagline: [
      'Prints, recipes, songs: yours, and for sale',
      'Tirages, recettes, chansons : à vous, et à vendre',
      'لوحات ووصفات وأغانٍ: لك وللبيع',
    ],
    words: 'artist music ebook prints creator artiste musique créateur فنان موسيقى كتاب',
    services: [],
    resources: [],
  },
  {
    key: 'restaurant',
    vertical: 'restaurant',
    icon: '🍲',
    title: ['A kitchen', 'Une cuisine', 'مطبخ'],
    tagline: [
      'A menu, and plates that leave while they are hot',
      'Une carte, et des plats qui partent chauds',
      'قائمة طعام، وأطباق تخرج ساخنة',
    ],
    words: 'restaurant café food bakery snack pâtisserie boulangerie مطعم مقهى مخبزة',
    services: [],
    resources: [],
  },
]
