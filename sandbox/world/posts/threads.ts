import type {Draft} from './draft'

/** Long conversations: an author's own thread, deep branches, and one with many direct replies. */
export const THREADS: Draft[] = [
  {
    id: 'walk',
    by: 'zineb',
    ago: 27,
    text: 'كيف تمشي في الجبل ولا تتعب؟ خيط قصير من عشرين سنة مشي. 🧵',
    images: [['mountains dawn', 'جبال زرقاء وأشجار صغيرة، والشمس على وشك الشروق', 'tall']],
    liked: 2230,
    replies: [
      [
        'zineb',
        '١. ابدأ أبطأ مما تظن. إن استطعت أن تغني فأنت على السرعة الصحيحة. إن غنّى من معك فقد ضاع الوقت، وهذا جيد.',
        [
          [
            'zineb',
            '٢. الماء قبل العطش، والخبز قبل الجوع، والجلوس قبل التعب.',
            [
              [
                'zineb',
                '٣. سلّم على كل راعٍ. هو يعرف الطريق، والمطر، ومن مرّ قبلك، وأين نسيت قبعتك.',
                [
                  [
                    'zineb',
                    '٤. انظر خلفك كل ساعة. الطريق وحده لا يعود كما ذهب.',
                    [
                      [
                        'anas',
                        'Number 4 saved me last week. I turned around and saw my other water bottle rolling downhill.',
                      ],
                      [
                        'hafsa',
                        'حفظت الخيط كله. الامتحان متى؟',
                        [['zineb', 'الأحد، السابعة صباحًا، عند الجسر.']],
                      ],
                    ],
                  ],
                ],
              ],
              ['khadija', 'والثانية تصلح للمطبخ أيضًا.'],
            ],
          ],
        ],
      ],
      [
        'grace',
        'I used a translator, and now I want to walk slowly for the first time in my life.',
      ],
    ],
  },
  {
    id: 'question',
    by: 'leila',
    ago: 15,
    text: 'Question du soir : quel est le meilleur conseil qu’on vous ait donné, et l’avez-vous suivi ?',
    liked: 560,
    replies: [
      ['omar', '“Never lend a book you want back.” No. I own a bookshop because of it.'],
      ['meryem', '« Dors. » Non.'],
      ['karim', '“Fall first, then stand.” Every day.'],
      [
        'amina',
        'My teacher said: “Stop before it’s perfect.” I’m still learning to stop.',
        [
          [
            'lea',
            'Le mien disait : « Continue. » On devrait les présenter.',
            [
              [
                'amina',
                'They would make one excellent pot.',
                [
                  [
                    'clara',
                    'Or one endless one.',
                    [
                      [
                        'lea',
                        'Avec un couvercle.',
                        [
                          [
                            'amina',
                            'Which fits.',
                            [['jonas', 'Now you are dreaming.', [['amina', 'Let me.']]]],
                          ],
                        ],
                      ],
                    ],
                  ],
                ],
              ],
            ],
          ],
        ],
      ],
      ['youssef', '“Taste it.” Yes. That’s the whole job.'],
      [
        'tom',
        '“Don’t become a baker.” No.',
        [['paolo', 'Same, but with my uncle and a fishing boat.']],
      ],
      ['khadija', 'أمي قالت: «لا تنامي غاضبة». فسهرنا كثيرًا.'],
      ['mehdi', '“Read the error message.” Rarely.'],
      ['rachid', '“If you are lost, make tea.” Always. Somebody comes.'],
      ['soukaina', '« Pèse la farine. » Jamais.'],
      ['yara', '«ارسمي ما لا تعرفين رسمه». نعم، ولهذا كل خيولي تشبه الكلاب.'],
      ['ines', '“Get off one stop early.” It’s how I found my flat.'],
      ['samir', '« Mets un chapeau. » On me force.'],
      ['driss', '“Buy the better hammer.” Yes. Thirty years ago. Same hammer.'],
      ['noor', '«اسألي قبل أن تصححي». أحاول.'],
      ['brahim', '“Take an umbrella.” Yes.'],
    ],
  },
  {
    by: 'mehdi',
    ago: 37,
    text: 'How a message gets from your phone to your cousin, explained with a medina. A thread.',
    liked: 1902,
    replies: [
      [
        'mehdi',
        'You write “salam”. Your phone doesn’t know your cousin. It knows one thing: the man at the corner of the street. So it gives him the paper.',
        [
          [
            'mehdi',
            'The man at the corner doesn’t know your cousin either, but he knows which gate leads out of the medina. He sends a boy.',
            [
              [
                'mehdi',
                'Between two gates there is a road. Sometimes there are three roads, and the boy takes the one without the donkey jam.',
                [
                  [
                    'mehdi',
                    'If the paper is lost, nobody panics. Your phone waits, sighs, and sends another boy. Your cousin may get two papers. She throws one away.',
                    [
                      [
                        'mehdi',
                        'All this takes less time than it took you to blink. And then your cousin answers: “who is this?”',
                        [
                          ['leila', 'Je le donne à mes élèves demain. Avec l’âne.'],
                          ['ben', 'The donkey jam is a real thing, we call it Tuesday.'],
                          ['khadija', 'الآن فهمت لماذا لا يرد حفيدي: الولد ضاع عند الباب.'],
                        ],
                      ],
                    ],
                  ],
                ],
              ],
            ],
          ],
          ['hicham', 'كمهندس معماري أؤكد: الرجل في الزاوية موجود منذ ١٩٧٤.'],
        ],
      ],
    ],
  },
  {
    id: 'workshop',
    by: 'amina',
    ago: 53,
    text: 'Workshop dates for spring. Six places each, aprons included, dignity not. Ask below, I read everything. #ceramics',
    images: [
      ['bowl olive', 'A green bowl on the workbench, made by a beginner', 'wide'],
      ['room noon', 'The workshop with its tall window'],
    ],
    liked: 130,
    replies: [
      [
        'lea',
        'Mars ! Je prends une place. Et demie.',
        [['amina', 'La demie est pour la théière ?', [['lea', 'Elle a besoin d’un stage.']]]],
      ],
      ['mehdi', 'Is it suitable for people who break things?', [['amina', 'We provide things.']]],
      [
        'hafsa',
        'هل هناك خصم للطلبة؟',
        [
          [
            'amina',
            'نعم، والشاي مجاني للجميع، والنصف للطلبة.',
            [['hafsa', 'نصف الشاي؟', [['amina', 'نصف السعر يا حفصة.']]]],
          ],
        ],
      ],
      ['jonas', 'Can I bring a boat?'],
      ['houda', 'Je viens avec deux enfants et un chien potier.'],
      ['brahim', 'It will rain that day.', [['amina', 'We’ll be inside.']]],
    ],
  },
]
