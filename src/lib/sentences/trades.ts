import type {PlaceKind} from '@/lib/business/draft/draft'
import type {ProjectKind} from '@/lib/business/kind'
import {type Lexicon, lexicon} from './words'

export interface Trade {
  /** Its English name. */
  name: string
  kind: ProjectKind
  placeKind?: PlaceKind
  /** What it usually offers. Without one the owner begins with nothing, and says what comes first. */
  playbook?: string
}

/** A line each: its name and all words for it, in English, French, Arabic and Moroccan, which is written in both scripts. */
const STAYS: [placeKind: PlaceKind, words: string][] = [
  ['riad', 'riad|ryad|رياض|رياضا|رياضنا'],
  [
    'guesthouse',
    'guesthouse|guest room|guest house|bed and breakfast|bed & breakfast|b&b|hostel|auberge|pension|maison d hote|chambre d hote|gite|dar diafa|farmhouse|lodge|ecolodge|eco lodge|farm stay|farmstay|ferme d hote|' +
      'دار ضيافه|دار الضيافه|بيت ضيافه|بيت الضيافه|نزل|دار الضيوف|بيت شباب|auberge de jeunesse|maison d hotes',
  ],
  [
    'hotel',
    'hotel|boutique hotel|hotel boutique|motel|otel|lotel|فندق|فندقا|اوتيل|اوطيل|لوطيل|apart hotel|aparthotel',
  ],
  [
    'apartment',
    'apartment|appartement|appart|flat|studio a louer|airbnb|شقه|شقق|شقتي|barttma|bartma|برطمه|برطما|holiday flat',
  ],
  ['camp', 'camp|camping|bivouac|campsite|desert camp|glamping|مخيم|بيفواك|خيام للكراء'],
  [
    'house',
    'house for rent|house to rent|maison a louer|دار للكراء|دار للايجار|منزل للكراء|منزل للايجار|dar l lkra|dar llkra|dar lkra|دار فيها|dar fiha',
  ],
  [
    'room',
    'room in my home|room in my house|room in our house|chambre chez moi|chambre chez l habitant|chambre chez nous|غرفه في بيتي|غرفه في منزلي|بيت فداري|bit f dari',
  ],
]

const SERVICES: Record<string, string[]> = {
  salon: [
    'hairdresser|braids|braiding|tresses|مصفف شعر|مصففه شعر|cut hair|cutting hair|coupe les cheveux|hair salon|hairdressing|hair stylist|hair|coiffeur|coiffeuse|coiffure|coiffer|salon de coiffure|haircut|حلاقه للنساء|حلاقه نساء|كوافور|كوافوره|كوافيره|صالون حلاقه|صالون حلاقه للنساء|صالون|kwafour|koafor|kwafoura|7elaqa d nsa',
    'barber|barbershop|barber shop|barbier|salon pour hommes|حلاق|حلاقه|حلاقه رجال|حسان|الحسان|hallaq|hella9|hellaq|7ellaq|7ella9|7allaq|hssan|l7ssan|hallak',
    'beauty salon|beautician|esthetician|estheticienne|esthetique|institut de beaute|salon de beaute|صالون تجميل|تجميل|خبيره تجميل|مركز تجميل|tajmil',
  ],
  spa: [
    'spa|wellness|centre de bien etre|bien etre|سبا',
    'massage|masseur|masseuse|massage therapist|تدليك|مساج|masaj',
    'hammam|hamam|bain maure|turkish bath|حمام|حمام بلدي|7ammam|hemmam',
  ],
  freelancer: [
    'tutor|مدرس|مدرسه لغات|tutoring|teacher|teach|teaching|enseigne|ادرس|اعلم|lessons|lesson|private lessons|classes|cours|cours de soutien|cours particuliers|cours de maths|soutien scolaire|professeur|prof|enseignant|enseignante|maths|رياضيات|الرياضيات|استاذ|استاذه|معلم لغات|دروس|درس|دروس دعم|دروس خصوصيه|دعم مدرسي|sway3|swaye3|ostad|oustad|ustad|kan9ra drari|kan9erri|kanqerri|kn9erri|كنقري',
    'coach|coaching|life coach|personal trainer|fitness trainer|trainer|coach sportif|coache|مدرب|مدربه|كوتش|modarib',
    'guide|tour guide|mountain guide|tourist guide|guide touristique|guide de montagne|accompagnateur|مرشد سياحي|مرشد|مرشده سياحيه|دليل سياحي|كيد|morchid',
    'photographer|photography|take photos|take pictures|prends des photos|photographe|photographie|photos de mariage|photo studio|studio photo|cameraman|videographer|videaste|مصور|مصوره|تصوير|مصور اعراس|mosawir|mousawir|msawer|mssawer',
    'translator|translation|interpreter|traducteur|traductrice|traduction|interprete|مترجم|مترجمه|ترجمه|motarjim|tarjama',
    'accountant|accounting|bookkeeper|comptable|comptabilite|fiduciaire|محاسب|محاسبه|hisabat|mohasib',
    'lawyer|law firm|cabinet d avocat|notary|notaire|adoul|عدول|موثق|attorney|avocat|avocate|محام|محامي|محاميه|mohami',
    'consultant|consulting|conseil|conseiller|conseillere|مستشار|استشارات|mostachar',
    'graphic designer|designer|graphic design|web designer|graphiste|infographiste|infographie|design|مصمم|مصممه|تصميم|مصمم جرافيك',
    'web developer|developer|programmer|web development|websites|sites web|sites internet|مواقع الكترونيه|المواقع الالكترونيه|developpeur|developpeuse|informaticien|informaticienne|مبرمج|مبرمجه|مطور مواقع|برمجه|barmaja',
    'architect|architecte|architecture|مهندس معماري|مهندس',
    'interior designer|interior decorator|decorateur|decoratrice|decorateur d interieur|مصمم ديكور|ديكور',
    'music teacher|music school|music lessons|ecole de musique|piano lessons|guitar lessons|cours de piano|cours de guitare|cours de musique|دروس موسيقي',
    'yoga|yoga teacher|yoga classes|prof de yoga|pilates|يوغا',
    'surf school|سورف|kitesurf|kite surf|kitesurfing|windsurf|planche a voile|surf lessons|surf instructor|surf|ecole de surf|cours de surf|moniteur de surf|مدرسه ركوب الامواج|ركوب الامواج|تعليم السورف',
    'driving school|driving lessons|driving instructor|auto ecole|moniteur auto ecole|تعليم السياقه|سياره التعليم|مدرسه تعليم السياقه|auto ecol',
    'cooking classes|cooking school|ecole de cuisine|cooking class|cooking lessons|cours de cuisine|atelier cuisine|دروس الطبخ|تعليم الطبخ',
    'language school|english lessons|french lessons|cours d anglais|cours de francais|cours de langue|دروس انجليزيه|دروس اللغه',
    'psychologist|therapist|psychologue|psychotherapeute|طبيب نفسي|اخصائي نفسي|اخصائيه نفسيه',
    'nutritionist|dietician|dieteticien|dieteticienne|nutritionniste|اخصائي تغذيه|اخصائيه تغذيه|حميه',
    'swimming lessons|swimming teacher|maitre nageur|cours de natation|معلم سباحه|سباحه',
    'horse riding|balade a cheval|balades a cheval|riding school|equitation|centre equestre|club equestre|ركوب الخيل|فروسيه',
    'dance classes|dance teacher|dance school|cours de danse|ecole de danse|دروس رقص',
    'quran teacher|quran lessons|cours de coran|تحفيظ القران|تحفيظ|محفظ|fqih|فقيه',
  ],
  trades: [
    'plumber|plumbing|plombier|plomberie|سباك|سباكه|بلومبي|بلومبيي|بلومبيه|ترصيص|رصاص|plombi|blombi|plombie',
    'electrician|kahrabai|kahrabaii|kehrabai|trisyan|trisien|triciyan|trissian|electrical work|electricien|electricite|electricienne|كهربائي|كهرباءي|كهربايي|كهرباء|تريسيان|طريسيان|triciane|trisian|tricien|trisiane|dow',
    'painter|kansbgh|kanseb8|kansbegh|كنصبغ|kansbagh|house painter|paint houses|paint walls|peins des maisons|house painting|painting and decorating|peintre|peintre en batiment|peintre batiment|peinture batiment|صباغ|صباغه|صباغه المنازل|دهان|sbbagh|sebbagh|sbagha|sbbagha|sbbar',
    'carpenter|furniture maker|njar|nejar|carpentry|joiner|cabinet maker|woodworker|menuisier|menuiserie|ebeniste|charpentier|نجار|نجاره|najjar|nejjar|nejjara|njjar|najar',
    'mason|builder|bricklayer|building work|construction|macon|maconnerie|batiment et travaux|entrepreneur batiment|بناء|بناي|بني|مقاول|bennay|lbni|bnay|bennaya',
    'tiler|tiling|zellige|zellij|carreleur|carrelage|زليج|زلايجي|زلايجيه|بلاط|zlayji|zellayji|zlaijia',
    'plasterer|plastering|plaster|platrier|platre|faux plafond|جباص|كباص|جبس|gebbas|gbas|gebs',
    'locksmith|serrurier|serrurerie|اقفال|مفاتيح|صانع المفاتيح|سوارت|swaret|moul swaret|serrurie',
    'welder|welding|welds|ironwork|metalworker|blacksmith|soudeur|ferronnier|ferronnerie|forgeron|soudure|حداد|حداده|لحام|سودور|heddad|7eddad|haddad|soudor',
    'air conditioning|air con|ac repair|heating engineer|climatisation|frigoriste|froid et clim|chauffagiste|تكييف|مكيفات|تبريد|فريكوريست|clim|frigorist',
    'appliance repair|washing machine repair|fridge repair|reparation electromenager|electromenager a domicile|اصلاح الاجهزه|اصلاح الثلاجات|اصلاح الغسالات|تصليح الاجهزه المنزليه',
    'handyman|fix|fixing|repare|reparer|reparons|reparateur|اصلح|نصلح|كنصلح|kansleh|kanslah|kanslh|odd jobs|repairs at home|home repairs|repairs|repair|bricoleur|bricolage|homme a tout faire|petits travaux|reparation|reparations|اصلاحات|اصلاح|تصليح|bricol|briko|بريكول',
    'glazier|window repair|vitrier|vitrerie|زجاج|زجاجي|جاجي|jaj|jajji',
    'aluminium|aluminium windows|aluminier|menuiserie aluminium|المنيوم|الومنيوم|aliminyoum|laliminyom',
    'roofer|waterproofing|etancheite|couvreur|عزل السطوح|etanchite',
    'solar panels|solar installer|panneaux solaires|energie solaire|الواح شمسيه|طاقه شمسيه',
    'satellite dishes|satellite|parabole|installateur parabole|بارابول|صحون هوائيه|parabol',
    'kitchen fitter|fitted kitchens|cuisiniste|تركيب المطابخ',
  ],
  automotive: [
    'mechanic|depannage auto|remorquage|towing|tow truck|ديباناج|fix cars|fixing cars|repare les voitures|repare des voitures|garage|car repair|car mechanic|auto repair|mecanicien|mecanique|garage auto|garagiste|mecano|ميكانيكي|ميكانيك|كراج|كاراج|مرآب|ورشه سيارات|ميكانيسيان|mikanisyan|mecanisian|mikaniki|garaj',
    'car wash|wash cars|washing cars|lave des voitures|lave les voitures|كنغسل الطوموبيلات|كنغسل السيارات|kanghsel tomobilat|مغسله سيارات|car cleaning|valeting|lavage auto|lavage voiture|lavage de voiture|station de lavage|lavage|غسل السيارات|غسيل السيارات|لافاج|lavaj|ghsil tonobilat|ghsil tomobilat',
    'tyre repair|tyres|tires|tire shop|pneus|pneu|vulcanisateur|عجلات|اطارات|بنو|روايض|pnouat|rwayed|pnou',
    'body shop|bodywork|panel beater|carrossier|carrosserie|tolier|tolerie|peinture auto|طولي|طوليي|هيكل السيارات|سمكري|tolie|toli',
    'motorbike repair|scooter repair|reparation moto|reparation scooter|mecanicien moto|اصلاح الدراجات الناريه|ميكانيكي موتورات|مواطر|mwater',
    'auto electrician|electricien auto|electricite auto|كهربائي سيارات|كهرباء السيارات',
    'bike repair|fix bikes|repare les velos|repare des velos|bicycle repair|reparation velo|reparateur de velos|اصلاح الدراجات|سيكليس|siklis|cycliste',
  ],
  own: [
    'cleaner|cleaning|i clean|clean houses|clean homes|nettoie|كننظف|انظف|kannqi|house cleaning|housekeeper|housekeeping|cleaning lady|maid|menage|femme de menage|aide menagere|nettoyage|مساعده منزليه|تنظيف|تنظيف المنازل|عامله نظافه|نظافه|tandif|tnqiya|tn9iya|mnag|tssyi9|tsyaq|khaddama',
    'tailor|tailoring|khyat|dressmaker|sew|i sew|couds|كنخيط|اخيط|kankhayet|kankheyet|seamstress|sewing|couturier|couturiere|couture|retouche|retouches|robes sur mesure|makes dresses|kaftan maker|خياط|خياطه|خياطه قفاطين|تفصيل|khayat|khiyat|khiyata|khyata|khayyata|khayata|kheyyat',
    'henna|henna artist|henna tattoo|tatouage au henne|henne|nakacha|naqqacha|حناء|حنا|الحنه|حنه|نقش الحناء|نقاشه|نقاشه الحنه|neqqacha|ne99acha|n9acha|hennaya|7enna',
    'nails|nail artist|nail salon|manicure|manucure|onglerie|ongles|prothesiste ongulaire|اظافر|مانيكير|manikir',
    'make up artist|makeup artist|makeup|make up|maquilleuse|maquillage|maquilleur|مكياج|ماكياج|خبيره مكياج|makiyaj|makyaj',
    'neggafa|negafa|wedding stylist|wedding planner|organisation de mariages|organisateur de mariage|نكافه|نقافه|تنظيم الاعراس|تنظيم حفلات|حفلات الزفاف|زفاف|منظم حفلات|ngafa|neggaffa|traiteur et negafa',
    'event planner|events|party planner|evenementiel|organisation d evenements|تنظيم الحفلات|تنظيم التظاهرات',
    'dj|disc jockey|sound system|sonorisation|دي جي|ديجي',
    'musician|band|singer|gnawa|gnaoua|musicien|musicienne|orchestre|chanteur|chanteuse|groupe de musique|موسيقي|مغني|مغنيه|فرقه موسيقيه|كناوه|جوق|joq|chikhat',
    'babysitter|babysitting|baby sitting|nanny|look after children|look after kids|garde des enfants|childcare|nounou|garde d enfants|baby sitter|creche|garderie|مربيه|حضانه|روض اطفال|روض|rawd|morabbiya',
    'nurse|home care|infirmier|infirmiere|soins a domicile|garde malade|ممرض|ممرضه|تمريض|fermliya|fermli|farmli',
    'physiotherapist|physio|kinesitherapeute|kine|osteopathe|ترويض طبي|علاج طبيعي|trwid',
    'doctor|midwife|sage femme|قابله|dentist|clinic|dentaire|medecin|dentiste|cabinet medical|clinique|طبيب|طبيبه|طبيب اسنان|عياده|tbib|tbiba',
    'vet|veterinarian|veterinary|veterinaire|بيطري|طبيب بيطري|bitri',
    'pet grooming|dog grooming|dog walker|dog walking|walk dogs|promene des chiens|promene les chiens|dog sitting|pet sitting|pet sitter|garde de chiens|garde d animaux|toilettage|toiletteur|pension canine|العنايه بالحيوانات',
    'gardener|garden maintenance|entretien de jardins|entretien de jardin|gardening|landscaper|jardinier|jardinage|paysagiste|بستاني|بستنه|حدائق|jardini|jardinyi|جرداني',
    'pool cleaning|pool maintenance|pisciniste|entretien piscine|صيانه المسابح',
    'mover|transporteur|transport de marchandises|removals|moving company|demenageur|demenagement|نقل الاثاث|نقل البضائع|ترحيل|rahil|r7il|dimenajment|hammal',
    'driver with car|i drive|taxi|driver|chauffeur|سائق|taxi driver|chauffeur de taxi|moul taxi|سائق تاكسي|مول الطاكسي|chauffeur service|private driver|chauffeur prive|transport touristique|transport de personnes|سائق خاص|نقل سياحي|نقل المسافرين',
    'car rental|rent a car|car hire|location de voitures|location voiture|كراء السيارات|تاجير السيارات|kra tonobilat|kra tomobilat|location scooter|scooter rental|bike rental|location de velos',
    'phone repair|fix phones|fixing phones|repairing phones|repare les telephones|repare des telephones|repair phones|mobile repair|screen repair|reparation telephone|reparation de telephones|reparateur de telephone|reparation gsm|اصلاح الهواتف|تصليح الهواتف|اصلاح التلفونات|كنصلح التلفونات|kansleh tilifonat|kanslah tilifounat|islah lhawatif',
    'computer repair|fix computers|repare les ordinateurs|repare des ordinateurs|pc repair|it support|reparation ordinateur|depannage informatique|اصلاح الحواسيب|صيانه الحواسيب|informatique',
    'cobbler|shoe repair|cordonnier|cordonnerie|اسكافي|خراز|خرازه|اصلاح الاحذيه|kherraz|5erraz|kharraz|tarraf',
    'laundry|مغسله|dry cleaner|dry cleaning|launderette|laverie|pressing|blanchisserie|repassage|مصبنه|غسيل الملابس|بريسينغ|masbana|msbna|pressin',
    'tattoo artist|tattoo|tatoueur|tatouage|piercing|وشم',
    'gym|fitness centre|fitness center|صاله رياضه|fitness club|salle de sport|salle de musculation|قاعه رياضه|نادي رياضي|صاله رياضيه|la salle de sport',
    'printing|print shop|copy shop|imprimerie|imprimeur|photocopie|مطبعه|طباعه|نسخ|matba3a|photocopi',
    'upholsterer|upholstery|moroccan sofas|tapissier|tapisserie|salon marocain|salons marocains|طبيسي|منجد|افرشه|صالون مغربي|tapissi|tbissi',
    'travel agency|trekking|hiking trip|randonnees|boat trip|fishing trip|sortie en mer|excursion|tour|trip|desert trips|agence de voyage|agence de voyages|circuits|وكاله اسفار|رحلات سياحيه|rihalat',
    'quad rental|camel trekking|camel trek|camel ride|chameaux|dromadaires|quads|buggy|location quad|quad|camel rides|balades a dos de chameau|ركوب جمال|رحلات جمال|جولات جمال|جوله جمال|كراء جمال|علي جمال|كواد|balade en chameau',
    'coworking|meeting rooms|espace de coworking|فضاء عمل|كووركينغ',
    'courier|delivery service|livraison|coursier|service de livraison|توصيل الطرود|توصيل الطلبات|livrizon',
    'security guard|security|gardiennage|gardien|agent de securite|حارس|حراسه|3assas|assas',
    'estate agent|real estate|agence immobiliere|agent immobilier|immobilier|عقار|عقارات|وكاله عقاريه|سمسار|semsar|smsar',
    'water delivery|porteur d eau|guerrab|كراب',
    'public writer|ecrivain public|كاتب عمومي|katib 3omoumi',
    'pest control|desinsectisation|deratisation|مكافحه الحشرات',
    'film maker|video production|production video|انتاج الفيديو',
  ],
}

const FOOD: string[] = [
  'restaurant|resto|restau|a pub|my pub|our pub|the pub|irish pub|small pub|little pub|un pub|mon pub|notre pub|table d hote|table d hotes|bistro|brasserie|diner|مطعم|مطعما|مطعمي|مطاعم|mat3am|restora|ristora',
  'cafe|coffee roaster|torrefacteur|coffee shop|coffee house|tea room|tea house|salon de the|cafeteria|مقهي|مقهاي|كافي|قهوه|قهوتي|9ahwa|qahwa|kafe',
  'snack|snack bar|crepe|creperie|gaufre|waffle|مسمن|msemen|fast food|sandwich|sandwiches|sandwicherie|tacos|burgers|burger|kebab|shawarma|chawarma|friterie|سناك|سناك بار|وجبات سريعه|سندويشات|شاورما|snak',
  'pizzeria|pizza|pizzas|بيتزا|بيتزيريا|بيتزاريا|bitza',
  'bakery|baker|bake|baking|boulangerie|boulanger|bread oven|مخبزه|خباز|فران|فرن|مخبز|mkhbaza|makhbaza|ferran|ferrane|lferran',
  'pastry|pastry shop|patisserie|patissier|patissiere|cake shop|cake maker|cake designer|i make cakes|we make cakes|je fais des gateaux|gateaux sur commande|حلواني|حلويات|محل حلويات|كنصايب الحلوي|كنصاوب الحلوي|كندير الحلوي|كنصايب الحلويات|kansayb lhalwa|kandir lhalwa|kandir l7elwa|kansawb lhalwa|7elwiyat|halawiyat',
  'caterer|catering|traiteur|ممون حفلات|ممون|تموين الحفلات|تريتور|tritor|momawin|mmawn',
  'home cook|i cook|cooks|home cooking|je cuisine|homemade food|home made meals|homemade meals|plats faits maison|cuisine maison|cuisiniere|cuisinier|cuisine a domicile|plats a emporter|chef a domicile|private chef|طباخ|طباخه|طبخ منزلي|اكل بيتي|ماكله الدار|ماكله|كنطيب|كنطيب الماكله|tabbakha|tebbakh|makla d dar|kantayeb|kanteyeb|makla',
  'juice bar|juice|jus|juice stand|cremerie|mhlaba|m7elba|ma7laba|juices|jus de fruits|bar a jus|عصائر|عصير|محلبه|mahlaba|m7laba|3assir|3asir',
  'ice cream|ice cream parlour|glacier|glacerie|glaces|مثلجات|بوظه|ايس كريم|laglas',
  'fish restaurant|seafood|fruits de mer|restaurant de poisson|poissonnerie grill|سمك مشوي|مطعم سمك',
  'grill|rotisserie|roast chicken|poulet roti|grillades|مشاوي|شوايه|شواء|دجاج مشوي|chwaya|rotisri',
  'couscous|sfenj|beghrir|سفنج|tajine|tajines|tagine|msemen|msemmen|harira|كسكس|طاجين|مسمن|حريره|حرشه|harcha|بغرير|baghrir',
  'food truck|food cart|street food|camion restaurant|عربه طعام',
  'sushi|asian food|chinese restaurant|sushis|سوشي',
  'kitchen|canteen|cantine|مطبخ|food|bar',
]

/** Behind the stroke stand the things themselves, which tell of a shop once somebody sells them. */
const SHOPS: string[] = [
  'grocery|grocery store|grocer|corner shop|convenience store|minimarket|epicerie|epicier|superette|بقاله|بقال|بيسري|مول الحانوت|bisri|pisri|moul lhanout / مواد غذائيه|groceries',
  'greengrocer|fruit shop|primeur|marchand de legumes|خضار|خضري|بائع الخضر|khddar / fruit|fruits|vegetables|legumes|fruits et legumes|خضر|خضره|خضر وفواكه|فواكه|khodra|khoudra|lkhodra|lkhoudra',
  'butcher|butchery|boucherie|boucher|جزار|جزاره|ملحمه|gzzar|gezzar|guezzar / meat|viande|لحم|lham|l7em',
  'fishmonger|fish shop|poissonnerie|poissonnier|سماك|بائع السمك|حوات|hewwat / fish|oysters|poisson|huitres|سمك|حوت|محار|hout|lhout',
  'spice shop|herbalist|herboriste|herboristerie|عطار|عطاره|عطريه|3ttar|3ettar|3tria|3etriya|l3tria|3atriya|l3etriya / spices|herbs|epices|herbes|توابل|اعشاب|زعفران|saffron|safran',
  'pharmacy|parapharmacy|pharmacie|parapharmacie|صيدليه|شبه صيدليه|farmasyan',
  'bookshop|bookstore|librairie|papeterie|مكتبه|وراقه|maktaba / books|stationery|livres|كتب|ktoub',
  'florist|flower shop|fleuriste|بائع الورد|محل ورود|moul lward / flowers|fleurs|ورد|ازهار|lward',
  'clothes shop|fashion shop|boutique de vetements|friperie|magasin de vetements / clothes|clothing|dresses|kaftans|vetements|robes|caftans|djellabas|ملابس|حوايج|ازياء|قفاطين|جلابات|7wayj|hwayj|lhwayj|l7wayj|hwayej',
  'shoe shop|magasin de chaussures / shoes|chaussures|babouches|احذيه|صباط|سباط|صبابط|بلغه|بلاغي|sbabet|sbabt|sbat|belgha',
  'jeweller|jeweler|bijouterie|bijoutier|صائغ|siyagh|seyyagh / jewellery|jewelry|bijoux|مجوهرات|ذهب|فضه|حلي|dhab|lfedda',
  'rug shop|carpet shop|magasin de tapis / rugs|carpets|tapis|زرابي|سجاد|زربيه|zrabi|zarbiya|zerbiya',
  'potter|potier|pottery workshop|atelier de poterie / pottery|ceramics|poterie|ceramique|فخار|خزف|fekhar|fkhar',
  'leather shop|maroquinerie|maroquinier|دباغ / leather|leather bags|cuir|sacs|جلد|جلود|jeld',
  'craftsman|artisan|souvenir shop|craft shop|صانع تقليدي / crafts|handicrafts|souvenirs|artisanat|صناعه تقليديه|منتجات تقليديه|sna3a t9lidiya',
  'argan cooperative|cooperative argan|تعاونيه اركان / argan|argan oil|huile d argan|زيت اركان|اركان|zit argan',
  'olive press|huilerie|معصره / olives|olive oil|huile d olive|زيتون|زيت الزيتون|zitoun|zit l3oud',
  'beekeeper|apiculteur|نحال / honey|miel|عسل|3sel|3ssel',
  'dried fruit shop|magasin de fruits secs / dates|dattes|dried fruit|fruits secs|تمر|تمور|فواكه جافه|tmer|tmar|lfakya',
  'furniture shop|magasin de meubles / furniture|meubles|mobilier|اثاث|موبيليا|mobilia',
  'hardware store|diy store|quincaillerie|droguerie|عقاقير|دروكري|drogri|drogueri / building materials|materiaux de construction|مواد البناء|paint',
  'phone shop|boutique de telephones|محل هواتف / phones|mobile phones|smartphones|telephones|portables|portablat|هواتف|تلفونات|tilifounat|tilifonat',
  'electronics shop|magasin d electronique / electronics|computers|ordinateurs|الكترونيات|حواسيب',
  'perfumery|parfumerie|محل عطور / cosmetics|perfume|perfumes|soap|cosmetiques|parfums|savon|savons|عطور|صابون|مواد التجميل|saboun|3tour',
  'toy shop|magasin de jouets / toys|jouets|لعب اطفال',
  'optician|opticien|محل نظارات|بصريات / glasses|lunettes|نظارات|ndader',
  'bike shop|magasin de velos / bicycles|bikes|velos|دراجات|bchklitat|pikalat',
  'car dealer|car dealership|concessionnaire|معرض سيارات / cars|used cars|voitures|voitures d occasion|سيارات|طوموبيلات|tomobilat|tonobilat',
  'parts shop|magasin de pieces auto / car parts|spare parts|pieces auto|pieces de rechange|قطع الغيار|piyasat',
  'antique shop|brocante|antiquaire|جوطيه|joutia / antiques|antiquites|تحف',
  'art gallery|galerie d art|رواق فني|معرض فني',
  'fabric shop|haberdashery|mercerie|magasin de tissus / fabric|fabrics|tissus|اقمشه|ثوب|toub',
  'tobacconist|kiosk|newsstand|tabac|kiosque|صاكه|كشك|saka',
  'supermarket|supermarche|سوبرماركت',
  'plant nursery|garden centre|pepiniere|jardinerie|مشتل|mechtel / plants|plantes',
  'pet shop|animalerie|محل حيوانات',
  'kitchenware shop|magasin de vaisselle / household goods|vaisselle|اواني|mwa3en|lmwa3n',
  'farm|farmer|ferme|agriculteur|eleveur|فلاح|مزرعه|ضيعه|fellah|fella7|ferma / cheese|fromage|jben|جبن|chicken|poulet|دجاج|djaj|eggs|milk|oeufs|lait|بيض|حليب',
]
/** Trades that sell what they have made themselves. */
const MAKERS: string[] = [
  'artist|artiste|artiste peintre|فنان|فنانه|فنان تشكيلي|fennan|fnnan / paintings|tableaux|لوحات',
  'calligrapher|calligraphe|خطاط / calligraphy|calligraphie',
  'writer|author|ecrivain|auteur|auteure|كاتب|كاتبه|مؤلف / ebooks|my book|mon livre',
  'illustrator|illustrateur|illustratrice|رسام|رسامه / prints|illustrations|رسوم',
]
const PAGES: string[] = [
  'blog|blogger|blogueur|blogueuse|مدونه',
  'portfolio',
  'association|cooperative page|ngo|جمعيه|jam3iya',
]

/** These say little: beside any other one they only tell where, or how. "A boutique hotel", "a house painter". */
const WEAK: [words: string, trade: Omit<Trade, 'name'>][] = [
  [
    'shop|store|stall|a stand|my stand|un stand|petit stand|mon stand|stand de|market stall|boutique|magasin|etal|echoppe|متجر|متجرا|متجري|محل|محلي|حانوت|الحانوت|دكان|فراشه|بسطه|7anout|hanout|hanot|ferracha|farracha',
    {kind: 'shop', playbook: 'ecommerce'},
  ],
  [
    'house|villa|maison|منزل|فيلا|holiday home|maison de vacances',
    {kind: 'stay', placeKind: 'house'},
  ],
  ['dar', {kind: 'stay', placeKind: 'guesthouse'}],
  ['salon|صالون', {kind: 'services', playbook: 'salon'}],
  ['page|website', {kind: 'page'}],
]

const nameOf = (words: string) =>
  words.slice(0, words.indexOf('|') < 0 ? undefined : words.indexOf('|'))
const all = (lines: readonly string[], trade: Omit<Trade, 'name'>): [string, Trade][] =>
  lines.map(words => [words, {name: nameOf(words), ...trade}])

const THINGS: [words: string, trade: Trade][] = []
const TELLING: [words: string, trade: Trade][] = [
  ...STAYS.map(([placeKind, words]): [string, Trade] => [
    words,
    {name: placeKind, kind: 'stay', placeKind, playbook: 'stay'},
  ]),
  ...Object.entries(SERVICES).flatMap(([playbook, lines]) =>
    all(lines, {kind: 'services', ...(playbook !== 'own' && {playbook})}),
  ),
  ...all(FOOD, {kind: 'food', playbook: 'restaurant'}),
  ...all(PAGES, {kind: 'page'}),
]
for (const [lines, playbook] of [
  [SHOPS, 'ecommerce'],
  [MAKERS, 'creator'],
] as const) {
  for (const line of lines) {
    const [words = '', things] = line.split(' / ')
    const trade: Trade = {name: nameOf(words), kind: 'shop', playbook}
    TELLING.push([words, trade])
    if (things) THINGS.push([things, trade])
  }
}

/** All the trades that it knows. */
export const TRADES: readonly Trade[] = TELLING.map(([, trade]) => trade)

export const telling = lexicon(TELLING)

export const tradeNamed = (name: string) => TRADES.find(trade => trade.name === name)!
/** Who repairs these has a trade of their own. */
export const repaired = lexicon(
  (
    [
      [
        'phone|mobile|smartphone|screen|telephone|portable|gsm|هاتف|هواتف|تلفون|تلفونات|tilifoun|tilifounat|tilifonat',
        'phone repair',
      ],
      ['air conditioner|air con|ac|clim|climatiseur|مكيف|مكيفات', 'air conditioning'],
      ['bike|bicycle|velo|دراجه|دراجات|بيكاله|bchklit|pikala', 'bike repair'],
      [
        'car|truck|voiture|auto|camion|سياره|سيارات|طوموبيل|طوموبيلات|tomobil|tomobilat|tonobil|tonobilat',
        'mechanic',
      ],
      ['motorbike|scooter|moto|mobylette|موتور|مواطر|motor|mwater', 'motorbike repair'],
      ['computer|laptop|pc|ordinateur|حاسوب|حواسيب|بيسي', 'computer repair'],
      ['shoe|chaussure|حذاء|احذيه|صباط|سباط|sbat|sebbat', 'cobbler'],
      [
        'fridge|washing machine|oven|frigo|machine a laver|four|غساله|غسالات|ثلاجه|ثلاجات|telaja|sabbana',
        'appliance repair',
      ],
    ] as const
  ).map(([words, name]) => [words, tradeNamed(name)] as const),
)
/** Whoever rents these out has a trade, too. */
export const rented = lexicon([
  [
    'car|voiture|motorbike|motorcycle|scooter|moto|bike|bicycle|velo|سياره|سيارات|طوموبيل|طوموبيلات|دراجه|دراجات|موتور|مواطر|tomobil|tomobilat|tonobil|tonobilat|motor|mwater|pikala',
    tradeNamed('car rental'),
  ],
  ['surfboard|board|wetsuit|kayak|planche|planche de surf', tradeNamed('surf school')],
  ['studio|ستوديو|استوديو', tradeNamed('apartment')],
])
export const things = lexicon(THINGS)
/** What is made to be eaten. Who only sells it has a shop. */
export const dishes = lexicon(
  (
    [
      [
        'cake|cakes|pastries|sweets|patisseries|cupcakes|cookies|biscuits|pies|tarts|macarons|brownies|gateau|gateaux|tartes|viennoiseries|croissants|حلوي|حلوه|كعك|كعب الغزال|غريبه|فقاص|شباكيه|بريوات|7elwa|halwa|ghriba|fekkas|chebakia|briouates',
        'pastry',
      ],
      ['bread|pain|baguettes|خبز|بطبوط|khobz|batbout', 'bakery'],
      [
        'meals|lunches|salad|salads|soups|pastilla|bastilla|rfissa|repas|plats|salade|salades|soupes|سلطه|شلاضه|salada|chlada|وجبات|اطباق|شهيوات|بسطيله|رفيسه|bastila|pastila|rfisa|chhiwat',
        'home cook',
      ],
    ] as const
  ).map(([words, name]) => [words, tradeNamed(name)] as const),
)
export const weak: Lexicon<Trade> = lexicon(
  WEAK.map(([words, trade]) => [words, {name: nameOf(words), ...trade}] as const),
)
