/*
 * Describes the sandbox's people in a short form and turns any one of them into a full account.
 * Entries of PEOPLE are built by two helpers, one for each host, and stay plain data until
 * accountFor is called with a person and a creation time. What sets one account apart from the
 * rest travels in the entry's `account` part, which is laid over common defaults. The short name
 * ties it together: the did, the usual handle and the usual e-mail address all come from it.
 */
import type {Account, Host} from './accounts'
import {didOf, NETWORK_DOMAIN, OWN_DOMAIN, PHONE_EMAIL_DOMAIN} from './identities'

/**
 * Only `name`, `host`, `handle` and `account` reach the account. The other fields describe how the
 * person appears, and accountFor does not read them.
 */
export type Person = {
  /** The short name, by which posts and tests call the person. */
  name: string
  /**
   * May be in any script, since no identifier is built from it.
   */
  displayName: string
  /**
   * May be empty, and may hold line breaks: a blank line parts two languages in the first entry.
   */
  about: string
  /**
   * Free text in the person's own language, so one town can have two spellings: Oujda is also
   * وجدة. Comparing the strings would keep these apart.
   */
  town: string
  /**
   * Chooses the domain of the handle where none is given, and is copied to the account.
   */
  host: Host
  /** A handle under the person's own domain. */
  handle?: string
  /** What the banner shows, and for a shop the picture too. */
  banner: string
  /**
   * Left out for ordinary people, so undefined has to count as no.
   */
  shop?: boolean
  /**
   * Replaces defaults of accountFor field by field, without merging inside a field: a
   * `preferences` list given here would drop the default birth date, not add to it.
   */
  account?: Partial<Account>
}

/**
 * Goes into each account that accountFor makes, unless the person's `account` part brings its own.
 */
export const PASSWORD = 'salam-salam'

/** Accounts made for trying one thing; all others sign in with name and password alone. */
export const ROLES = {
  amina: 'the demo account; its app password is "app-salam"',
  youssef: 'a seller; he answers messages, unless he is signed in himself',
  lea: 'a foreign account with a handle of her own',
  nadia: 'asks for an e-mailed code at sign-in',
  karim: 'signs in with a phone number: +212 600 000 104',
  nour: 'still waits in the sign-up queue',
  walid: 'was taken down',
  hind: 'has deactivated her account',
  deals: 'is blocked by amina',
  brahim: 'is muted by amina',
  igor: 'blocks amina',
  houda: 'shows her posts to signed-in people only',
  sofia: 'may no longer write in the network’s chat',
  clara: 'takes messages from nobody',
  rachid: 'drives, and brings meals too',
  anas: 'brings meals by bicycle',
  sami: 'wants to drive: his details are still looked at',
  mehdi: 'wants to drive, and has not said his plate yet',
}

/**
 * The first five arguments are all strings, so the compiler won't notice two that are swapped;
 * mind that `town` and `banner` come before `about`. `more` is spread last and so wins over
 * anything set before it.
 */
const own = (
  name: string,
  displayName: string,
  town: string,
  banner: string,
  about: string,
  more: Partial<Person> = {},
): Person => ({name, displayName, town, banner, about, host: 'own', ...more})

/**
 * Borrows the parameter list of `own`, so that a change there holds here too. `host` has to follow
 * the spread, or the 'own' from the inner call would remain.
 */
const abroad = (...person: Parameters<typeof own>): Person => ({...own(...person), host: 'network'})

/**
 * Each `name` must be unique and fit into a domain name, because the default handle starts with
 * it; posts also refer to their writers by it. Of what ROLES tells, only account state is set
 * here, such as `signupQueued`, `status` or `chatDisabled`. Blocks and mutes are no part of these
 * entries.
 */
export const PEOPLE: Person[] = [
  own(
    'amina',
    'Amina Haddad',
    'Rabat',
    'harbour',
    'Potter. I throw tea bowls in the medina and swim before breakfast.\n\nأصنع أوعية الشاي في الرباط',
    {
      account: {
        appPasswords: [
          {name: 'Old phone', password: 'app-salam', createdAt: '2025-02-03T09:00:00.000Z'},
        ],
      },
    },
  ),
  own(
    'youssef',
    'Youssef B.',
    'Rabat',
    'kitchen',
    'Cook at Dar Naji. Sardines, patience and too much coriander. Second kitchen opens on Friday.',
  ),
  own(
    'salma',
    'Salma Idrissi',
    'Fès',
    'roofs',
    'Tisserande à Fès. Une coopérative de onze femmes, un tapis à la fois.',
  ),
  own(
    'karim',
    'Karim Ouali',
    'Essaouira',
    'sea',
    'Wind, boards, tea. I teach beginners to fall politely.',
    {
      account: {phone: '+212600000104', email: `212600000104@${PHONE_EMAIL_DOMAIN}`},
    },
  ),
  own(
    'nadia',
    'Nadia El Fassi',
    'Marrakech',
    'dunes',
    'Photographer. Light first, coffee second.',
    {account: {emailAuthFactor: true}},
  ),
  own(
    'omar',
    'Omar Tazi',
    'Tangier',
    'harbour',
    'Second-hand books by the port. Open when the shutters are.',
  ),
  own(
    'fatima',
    'فاطمة الزهراء',
    'أكادير',
    'hills',
    'تعاونية أركان في سوس. نعصر الزيت كما علمتنا جداتنا، ونبيعه بلا وسيط.',
  ),
  own(
    'hicham',
    'هشام العلوي',
    'الدار البيضاء',
    'city',
    'مهندس معماري. أصوّر الأبواب والسلالم والظلال.',
  ),
  own(
    'zineb',
    'زينب الريفي',
    'شفشاون',
    'mountains',
    'مرشدة جبلية بين شفشاون وأقشور. أمشي ببطء وأحكي كثيرًا.',
  ),
  own(
    'mehdi',
    'Mehdi Lahlou',
    'Casablanca',
    'city',
    'I write software by day and lose at chess by night.',
  ),
  own(
    'leila',
    'Leïla Benkirane',
    'Rabat',
    'roofs',
    'Prof de français, lectrice de tout, même des notices. Club de lecture le dimanche.',
  ),
  own(
    'rachid',
    'Rachid Amrani',
    'Merzouga',
    'dunes',
    'Desert guide since 1998. The stars are included in the price.',
  ),
  own(
    'soukaina',
    'Soukaina Alami',
    'Meknès',
    'kitchen',
    'Pâtissière. Cornes de gazelle, msemen et petites erreurs délicieuses.',
  ),
  own(
    'ilyas',
    'إلياس بنعمر',
    'وجدة',
    'night',
    'عازف عود. أعلّم الصغار والكبار، والجيران يتعلمون الصبر.',
  ),
  own('hafsa', 'حفصة', 'تطوان', 'garden', 'طالبة هندسة، وأطرّز في القطار.'),
  own(
    'driss',
    'Driss Sebti',
    'Ouarzazate',
    'mountains',
    'Lamps from old copper. Each hole is drilled by hand, which explains my face.',
  ),
  own(
    'khadija',
    'للا خديجة',
    'سلا',
    'kitchen',
    'وصفات جدة لا تعرف الميزان: قليل من هذا وكثير من ذاك.',
  ),
  own(
    'anas',
    'Anas Guermai',
    'Ifrane',
    'mountains',
    'Cycling over every pass in the Atlas, slowly. Currently: 31 of 48.',
  ),
  own(
    'meryem',
    'Meryem Kettani',
    'Casablanca',
    'garden',
    'Médecin de nuit, jardinière de balcon. Les tomates vont bien.',
  ),
  own('tarik', 'Tarik Zniber', 'Dakhla', 'sea', 'Oysters in the morning, kites in the afternoon.'),
  own(
    'houda',
    'Houda Raji',
    'Essaouira',
    'sea',
    'Petite galerie rue du vent. Peintures, thé, courants d’air.',
  ),
  own('sami', 'Sami Naciri', 'Asilah', 'roofs', 'I paint walls. Ask first, then I paint yours.'),
  own(
    'darnaji',
    'Dar Naji',
    'Rabat',
    'harbour',
    'Seafood by the old harbour. Tables from noon to eleven, closed on Mondays.',
    {shop: true},
  ),
  own(
    'copper',
    'Atelier Sebti',
    'Ouarzazate',
    'lamp',
    'Lampes et lanternes de cuivre, livrées partout au Maroc.',
    {shop: true},
  ),
  own(
    'thursday',
    'Souk du Jeudi',
    'Rabat',
    'market',
    'Le marché des artisans : chaque jeudi, place du Puits, de 9 h à 18 h.',
    {shop: true},
  ),
  own(
    'riad',
    'Riad Zitoun',
    'Marrakech',
    'garden',
    'Six rooms around an olive tree. Breakfast on the roof until you are done.',
    {shop: true},
  ),
  own('brahim', 'Brahim Says Rain', 'Agadir', 'sea', 'Hourly weather. Also on the half hour.'),
  own('nour', 'Nour', 'Fès', 'roofs', '', {account: {signupQueued: true}}),
  own('walid', 'Walid', 'Tangier', 'city', 'An account that was taken down.', {
    account: {status: 'takendown'},
  }),
  own('hind', 'Hind', 'Oujda', 'hills', 'An account that takes a break.', {
    account: {status: 'deactivated'},
  }),
  abroad(
    'lea',
    'Léa Martin',
    'Lyon',
    'hills',
    'Céramiste et marcheuse. Je cherche toujours la prochaine théière.',
    {handle: 'lea.example', account: {phone: '+33639980104'}},
  ),
  abroad(
    'samir',
    'Samir Haddad',
    'Montréal',
    'snow',
    'Le frère d’Amina, version hiver. Ingénieur, patineur médiocre.',
  ),
  abroad(
    'tom',
    'Tom Hartley',
    'Bristol',
    'kitchen',
    'Baker. Up at three so that you need not be.',
    {
      account: {phone: '+442079460104'},
    },
  ),
  abroad('ines', 'Inês Duarte', 'Lisbon', 'harbour', 'Maps, trams and other ways to get lost.'),
  abroad(
    'jonas',
    'Jonas Lindqvist',
    'Malmö',
    'snow',
    'I mend wooden boats and write down what the sea says.',
  ),
  abroad('paolo', 'Paolo Ferri', 'Genoa', 'harbour', 'Focaccia is a food group.', {
    handle: 'paolo.example',
  }),
  abroad(
    'grace',
    'Grace Mwangi',
    'Nairobi',
    'hills',
    'Runner, birder, early riser. Not always in that order.',
  ),
  abroad('noor', 'نور الحسن', 'عمّان', 'hills', 'معلمة لغة عربية. كلمة كل صباح.'),
  abroad(
    'hugo',
    'Hugo Perrin',
    'Marseille',
    'sea',
    'Cuisinier. Bouillabaisse le vendredi, silence le samedi.',
  ),
  abroad('yara', 'يارا خوري', 'بيروت', 'mountains', 'رسامة كتب أطفال. القطط أبطالي.'),
  abroad('ben', 'Ben Okafor', 'Leeds', 'night', 'Astronomer with a cloudy garden.'),
  abroad('clara', 'Clara Voss', 'Hamburg', 'city', 'Bookbinder. Thread, paper, glue, repeat.'),
  abroad(
    'kenza',
    'Kenza Amrani',
    'Bruxelles',
    'city',
    'Radio du soir. Voix, vinyles et gens du quartier.',
  ),
  abroad('sofia', 'Sofía Ríos', 'Sevilla', 'roofs', 'Guitarra, naranjas y vecinos con paciencia.', {
    account: {chatDisabled: true},
  }),
  abroad('igor', 'Igor Petrov', 'Porto', 'sea', 'I block early and often.'),
  abroad('deals', 'DEALS EVERY HOUR', 'Nowhere', 'city', 'Click. Click again. Best prices!!!'),
]

/**
 * Builds a new object on each call and stores `createdAt` as given. The copy is shallow: a list
 * that comes from `person.account`, such as `appPasswords`, is the same array as in the entry, so
 * changing it in place would change the entry as well.
 */
export function accountFor(person: Person, createdAt: string): Account {
  // Without a handle, 'riad' on the 'own' host becomes "riad." plus OWN_DOMAIN, and 'deals' on
  // 'network' becomes "deals." plus NETWORK_DOMAIN. A given handle is used whole, whatever the
  // host.
  const {name, host} = person
  // The person's part must stay last to override the defaults: `emailAuthFactor: true` replaces
  // the false above it, and a phone account's e-mail address replaces the one made from the name.
  // Fields without a default, such as `phone`, exist only where the entry sets them.
  return {
    did: didOf(name),
    handle: person.handle ?? `${name}.${host === 'own' ? OWN_DOMAIN : NETWORK_DOMAIN}`,
    password: PASSWORD,
    email: `${name}@mail.example`,
    host,
    emailConfirmed: true,
    emailAuthFactor: false,
    appPasswords: [],
    createdAt,
    preferences: [
      {$type: 'app.zudi.actor.defs#personalDetailsPref', birthDate: '1991-04-12T00:00:00.000Z'},
    ],
    ...person.account,
  }
}
