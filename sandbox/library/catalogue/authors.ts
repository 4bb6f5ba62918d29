import type {LibraryAuthor} from '@/lib/library/api/types'

type AuthorDraft = Omit<LibraryAuthor, 'document_count' | 'avatar_url'> & {
  /** The short name of an account, whose picture is the author's, too. */
  person?: string
}

export const AUTHORS: AuthorDraft[] = [
  {
    slug: 'omar-tazi',
    name: 'Omar Tazi',
    name_ar: 'عمر التازي',
    bio: 'Sells second-hand books by the port of Tangier, and reads them first.',
    bio_ar: 'يبيع الكتب المستعملة قرب ميناء طنجة، ويقرؤها أولًا.',
    person: 'omar',
    created_at: '2023-02-11T09:00:00.000Z',
  },
  {
    slug: 'abdeslam-rhazi',
    name: 'Abdeslam Rhazi',
    name_ar: 'عبد السلام الغازي',
    bio: 'Potter in Safi. The same kiln since 1984, and the same argument with it.',
    bio_ar: 'خزّاف من آسفي. الفرن نفسه منذ 1984، والجدال نفسه معه.',
    created_at: '2023-03-02T09:00:00.000Z',
  },
  {
    slug: 'kenza-amrani',
    name: 'Kenza Amrani',
    name_ar: 'كنزة العمراني',
    bio: 'Radio du soir, à Bruxelles. Elle parle peu, et tard.',
    bio_ar: 'إذاعة المساء في بروكسل. تتكلم قليلًا، ومتأخرًا.',
    person: 'kenza',
    created_at: '2023-05-19T09:00:00.000Z',
  },
  {
    slug: 'leila-benkirane',
    name: 'Leïla Benkirane',
    name_ar: 'ليلى بنكيران',
    bio: 'Prof de français à Rabat. Corrige en rouge, pardonne en bleu.',
    bio_ar: 'أستاذة فرنسية في الرباط. تصحّح بالأحمر، وتسامح بالأزرق.',
    person: 'leila',
    created_at: '2023-06-30T09:00:00.000Z',
  },
  {
    slug: 'zineb-rifi',
    name: 'زينب الريفي',
    bio: 'مرشدة جبلية بين شفشاون وأقشور. تصل دائمًا، ولا تقول متى.',
    person: 'zineb',
    created_at: '2023-09-08T09:00:00.000Z',
  },
  {
    slug: 'yara-khoury',
    name: 'يارا خوري',
    bio: 'ترسم كتب الأطفال في بيروت، وتكتب ما بقي من الصفحة.',
    person: 'yara',
    created_at: '2023-11-21T09:00:00.000Z',
  },
  {
    slug: 'jonas-lindqvist',
    name: 'Jonas Lindqvist',
    name_ar: 'يوناس ليندكفيست',
    bio: 'Mends wooden boats in Malmö, and writes down what the sea says about it.',
    bio_ar: 'يصلح القوارب الخشبية في مالمو، ويدوّن رأي البحر فيها.',
    person: 'jonas',
    created_at: '2024-01-14T09:00:00.000Z',
  },
  {
    slug: 'ben-okafor',
    name: 'Ben Okafor',
    name_ar: 'بن أوكافور',
    bio: 'Astronomer in Leeds, which is to say: an expert on clouds.',
    bio_ar: 'فلكي في ليدز، أي أنه خبير في الغيوم.',
    person: 'ben',
    created_at: '2024-04-05T09:00:00.000Z',
  },
]
