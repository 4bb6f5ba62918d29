import type {LibraryTopic} from '@/lib/library/api/types'

/** Their slugs are the keys of interests that people choose. */
export const TOPICS: (Omit<LibraryTopic, 'document_count'> & {icon: string})[] = [
  {
    slug: 'craft',
    name: 'Hands at work',
    name_ar: 'صنعة اليد',
    description: 'Clay, tar and thread, and what they teach whoever holds them.',
    description_ar: 'طين وقطران وخيط، وما تعلّمه لمن يمسكها.',
    icon: 'vase',
  },
  {
    slug: 'food',
    name: 'At the table',
    name_ar: 'حول المائدة',
    description: 'Markets, soups and the arguments that go with them.',
    description_ar: 'أسواق وأحسية، والنقاش الذي يأتي معها.',
    icon: 'bowl',
  },
  {
    slug: 'journeys',
    name: 'On the way',
    name_ar: 'على الطريق',
    description: 'By train, on foot, or by mistake.',
    description_ar: 'بالقطار، أو مشيًا، أو بالخطأ.',
    icon: 'road',
  },
  {
    slug: 'nature',
    name: 'Sea and weather',
    name_ar: 'البحر والطقس',
    description: 'Notes from people who look out of the window for a living.',
    description_ar: 'ملاحظات من أناس رزقُهم في النظر من النافذة.',
    icon: 'wave',
  },
  {
    slug: 'science',
    name: 'The night above',
    name_ar: 'الليل فوقنا',
    description: 'Stars, and the clouds in front of them.',
    description_ar: 'نجوم، والغيوم التي أمامها.',
    icon: 'moon',
  },
  {
    slug: 'books',
    name: 'Books and letters',
    name_ar: 'كتب ورسائل',
    description: 'What was written down, lost, and found in another book.',
    description_ar: 'ما كُتب، ثم ضاع، ثم وُجد في كتاب آخر.',
    icon: 'letter',
  },
]
