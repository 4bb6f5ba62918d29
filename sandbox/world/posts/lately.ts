import type {Draft} from './draft'

/** What everybody talks about today. */
export const LATELY: Draft[] = [
  {
    id: 'second-page',
    by: 'omar',
    ago: 1.2,
    text: 'I found the second page of the letter. Somebody had used it as a bookmark, in a book on irrigation.\n\nIt says: “He has brought a friend.”',
    quote: 'goat',
    liked: 2870,
    replies: [
      [
        'clara',
        'I’m binding this today. Two pages, one goat. No: two goats.',
        [['omar', 'Leave room. I have not checked the cookbooks.']],
      ],
      ['leila', 'Le club a lu deux pages entières dans la même semaine. Une de nous a pleuré.'],
      [
        'yara',
        'أرسمهما الليلة. هل للصديق قبعة؟',
        [
          [
            'omar',
            'The letter doesn’t say. Give him one.',
            [['yara', 'أعطيته واحدة، فأخذتها الأولى. هكذا عادت إذن.']],
          ],
        ],
      ],
      [
        'ines',
        'Same tram, same man. He asked me how it ends.',
        [['jonas', 'What did you say?', [['ines', 'Badly for the vegetables.']]]],
      ],
      ['noor', '«وجاء معه صديق». سأكتبها على السبورة وأخرج من الصف.'],
      ['mehdi', 'I’d like it noted that I said the goat was the second page.'],
      [
        'fatima',
        'الماعز عندنا تصعد إلى أشجار الأركان. لا تغضب، لكنها لم تنزل بعد.',
        [['nadia', 'I can confirm. I have the photo, and they have my lens cap.']],
      ],
    ],
  },
  {
    id: 'last-bread',
    by: 'khadija',
    ago: 3,
    text: 'سؤال يقسم العائلات: من يأخذ آخر قطعة خبز على المائدة؟',
    liked: 1490,
    replies: [
      [
        'hafsa',
        'الطالبة. دائمًا الطالبة.',
        [['khadija', 'والطالبة تغسل الصحون؟', [['hafsa', 'شبعتُ، شكرًا.']]]],
      ],
      [
        'youssef',
        'The cook. That’s why he eats standing up.',
        [
          [
            'soukaina',
            'Le cuisinier a déjà goûté onze fois.',
            [['youssef', 'Twelve. I wanted to be sure.']],
          ],
        ],
      ],
      [
        'noor',
        'في بيتنا نقسمها نصفين، ثم نقسم النصف، ثم نصف النصف. لم ينتهِ الخبز منذ ٢٠١١.',
        [['mehdi', 'That converges, you know.', [['noor', 'الخبز أم العائلة؟']]]],
      ],
      [
        'tom',
        'Nobody. It’s tomorrow’s breakfast.',
        [['paolo', 'Tomorrow? Who raised you?', [['tom', 'Bakers.']]]],
      ],
      ['meryem', 'Celui qui est resté assis quand l’autre est allé chercher le sel.'],
      ['ilyas', 'من يغني أولًا.'],
      [
        'driss',
        'In my mother’s house it was for whoever knocked next.',
        [['khadija', 'هذا هو الجواب يا ولدي. الباب مفتوح، والخبز ينتظر.']],
      ],
    ],
  },
  {
    by: 'meryem',
    ago: 5.5,
    text: 'Trois heures du matin. Un monsieur de 86 ans me demande si je dors assez et si je mange. Je lui demande où il a mal.\n\n« Nulle part, docteur. J’accompagne ma femme. »\n\nElle allait très bien aussi. Ils voulaient voir qui était debout. Notre café est mauvais ; ils en ont repris.',
    liked: 5210,
    replies: [
      ['leila', 'Et alors, tu dors assez ?', [['meryem', 'Je réponds à trois heures du matin.']]],
      ['khadija', 'في المرة القادمة أرسل معهما قهوتي.'],
    ],
  },
  {
    by: 'hicham',
    ago: 10.5,
    text: 'طلب زبون بيتًا بلا ممرات: «الممر وقت ضائع». رسمته له.\n\nبعد شهر اتصل: الأولاد لا يجدون أين يركضون، وأمه لا تجد أين تقف لتسمع الجميع، وهو لا يجد أين يفكر.\n\nعدنا إلى الورقة. البيت الآن ثلاث غرف وممر، والكل يسكن في الممر.',
    liked: 3105,
    replies: [
      ['sami', 'Can I paint the corridor?', [['hicham', 'اسأل الأولاد. أظنهم بدأوا.']]],
      ['noor', 'وفي اللغة أيضًا: أجمل الكلام ما يقال بين غرفتين.'],
    ],
  },
  {
    by: 'amina',
    ago: 35,
    text: '“Everybody in the picture!” said Maman. So I stepped back. And back.\n\nEverybody is in the picture.',
    images: [
      [
        'roofs dusk',
        'A very wide view of the old town at dusk. We are on the fourth roof, waving',
        'panorama',
      ],
    ],
    liked: 960,
    replies: [
      ['samir', 'I can see my chair. Who is in my chair?', [['amina', 'The cat. He was elected.']]],
    ],
  },
  {
    by: 'hicham',
    ago: 57,
    text: 'أضيق باب في المدينة. يقول صاحبه: من هنا لا يدخل إلا من جاء بلا حقائب.',
    images: [['door red', 'باب أحمر طويل وضيق تحت قوس أبيض', 'slim']],
    liked: 388,
    replies: [['ines', 'I’ve found my hotel.']],
  },
  {
    by: 'jonas',
    ago: 41,
    text: 'Sent from my father’s phone, which doesn’t know how big things are. Neither does he. He calls this “a little boat”. It is eleven metres long.',
    images: [['boat', 'A wooden boat upside down, larger than it looks', 'unmeasured']],
    liked: 702,
  },
  {
    by: 'tarik',
    ago: 23.5,
    text: 'I have no words for this one. Karim does.',
    images: [['sea dusk', '', 'tall']],
    liked: 211,
    replies: [['karim', 'Late again.']],
  },
  {
    id: 'cappuccino',
    by: 'paolo',
    ago: 13.5,
    text: 'A cappuccino after eleven in the morning is a cry for help.',
    liked: 2410,
    replies: [
      ['tom', 'I had one at four.', [['paolo', 'I know, Tom. We heard you from here.']]],
      ['rachid', 'Tea has no such hour. I’m only saying.'],
    ],
  },
  {
    id: 'seventh',
    by: 'paolo',
    ago: 7.2,
    text: 'The seventh ingredient is',
    takenBack: true,
  },
  {
    by: 'tom',
    ago: 7,
    text: 'It was up for four minutes. I was washing my hands.',
    quote: 'seventh',
    liked: 1820,
    replies: [
      [
        'paolo',
        'My grandmother has an account. I did not know this. I know it now.',
        [['khadija', 'سلّم عليها. نتراسل منذ العيد.', [['paolo', 'Since WHEN?']]]],
      ],
      [
        'youssef',
        'Did anybody see it?',
        [['hugo', 'Je ne dirai rien. Je tiens à mes deux mains.']],
      ],
    ],
  },
  {
    by: 'ben',
    ago: 18.5,
    text: 'He got to me an hour later. Fair.',
    quote: 'igor',
    liked: 133,
  },
  {
    by: 'houda',
    ago: 38,
    text: 'La galerie ouvre une ambassade. Nous apportons du thon.',
    quote: 'republic',
    liked: 240,
    replies: [['ines', 'The ambassador has been received, and eaten.']],
  },
]

/** Posts that show a feed, a list or a starter pack. */
export const CARDS: Draft[] = [
  {
    by: 'leila',
    ago: 3.5,
    text: 'Pour les nouveaux venus : suivez ces dix-là, et vous saurez où manger, quoi lire et à qui ne jamais prêter un livre.',
    quote: 'Hands of Rabat',
    liked: 96,
    replies: [['omar', 'I feel described.', [['leila', 'Avec affection. Rends-moi le Camus.']]]],
  },
  {
    by: 'ben',
    ago: 19.5,
    text: 'For those who ask where my evenings go: this feed, then the garden, then a cloud.',
    quote: 'Outside',
    liked: 140,
  },
  {
    by: 'yara',
    ago: 43,
    text: 'قائمة أمينة لمن يطبخون. قرأتها وأنا جائعة، وهذا خطأ أكرره كل مساء.',
    quote: 'Good tables',
    liked: 175,
    replies: [['khadija', 'كُلي أولًا يا ابنتي، ثم اقرئي.']],
  },
]
