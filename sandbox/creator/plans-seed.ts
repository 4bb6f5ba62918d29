/*
 * Holds the plans that amina and youssef have when a world begins, as plain rows without dates.
 * The constructor of `Plans` turns each row into a planned post: the hours become a time counted
 * from that moment, and the place in the list becomes part of the id. Reasons for a failure are
 * kept in three languages, and the reader's own is picked when the plan is shown.
 */
import type {ScheduledPostStatus} from '@/lib/composer/api/plans'

/** Hours from now; nothing for a draft without a time. What is out already comes from the author's own posts. */
type PlanSeed = [
  hours: number | undefined,
  status: ScheduledPostStatus,
  text: string,
  error?: readonly [en: string, fr: string, ar: string],
]

/**
 * The order is English, French, Arabic, as the tuple in `PlanSeed` asks. `as const` keeps these
 * three a tuple; a plain array of strings would not fit there.
 */
const NO_ANSWER = [
  'The network did not answer at that time.',
  'Le réseau n’a pas répondu à cette heure-là.',
  'لم تستجب الشبكة في ذلك الوقت.',
] as const
/**
 * Belongs to a seeded failure alone. A plan that fails while the sandbox runs gets the general
 * message from plans.ts.
 */
const TOO_LONG = [
  'With its links the text was too long.',
  'Avec ses liens, le texte était trop long.',
  'كان النص أطول من المسموح مع روابطه.',
] as const

/**
 * The keys are names that `didOf` must know. Ids count from 1 in list order, so the first row of
 * youssef is `plan-youssef-1`, and a row put in the middle renames all behind it; add new ones at
 * the end to keep ids stable. A scheduled row needs hours above zero, because one in the past
 * would be published at the next pass. The row at -0.01 falls on the last half hour and stays at
 * publishing, since a pass takes scheduled plans alone. Youssef's rows are more than the 30 of one
 * page, which gives his list a second one.
 */
export const PLANS: Record<string, PlanSeed[]> = {
  amina: [
    [3, 'scheduled', 'The kiln opens tonight. Bets on the blue ones are still taken.'],
    [26, 'scheduled', 'غدًا نفتح الفرن. من يريد أن يرى الأوعية قبل الجميع؟'],
    [75, 'draft', 'Three things that I would tell myself on the first day at the wheel:'],
    [-20, 'failed', 'A photo of every bowl that went to Lyon this month.', NO_ANSWER],
  ],
  youssef: [
    [15, 'scheduled', 'Sardines at noon, until they are gone.'],
    [22, 'scheduled', 'Ce soir, la soupe de ma mère. Elle ne le sait pas encore.'],
    [28, 'scheduled', 'Somebody asked for less coriander. Somebody will be asked to leave.'],
    [39, 'scheduled', 'غدًا طاجين السمك بالزيتون. الطاولة الكبيرة محجوزة، والصغيرات لكم.'],
    [41, 'scheduled', 'The new stove has six flames and one opinion.'],
    [52, 'scheduled', 'Marché de cinq heures : les calamars ont gagné.'],
    [63, 'scheduled', 'We feed twelve people at a table for ten. Bring cousins you like.'],
    [76, 'scheduled', 'Mint from the roof, sugar from nobody’s diet. Tea at four.'],
    [87, 'scheduled', 'خبز اليوم خرج متأخرًا ساعة، ويستحق الانتظار.'],
    [100, 'scheduled', 'Rule of the house: whoever takes a picture of the dish also eats it.'],
    [111, 'scheduled', 'Chermoula, la vraie : un mortier, du temps, et personne qui regarde.'],
    [124, 'scheduled', 'The fish is from this morning. The jokes are from 1998.'],
    [135, 'scheduled', 'If you book for eight, come at eight. The octopus keeps the time.'],
    [148, 'scheduled', 'يوم الجمعة كسكس. لا أكتب السبب، فالجميع يعرفه.'],
    [171, 'scheduled', 'Second kitchen, week two: nobody has cried, one plate has.'],
    [
      196,
      'scheduled',
      'On cherche quelqu’un qui épluche vite et chante juste. L’un des deux suffit.',
    ],
    [219, 'scheduled', 'Lemons, salted last month, open today. Smell the street.'],
    [244, 'scheduled', 'A table by the window costs nothing. Everybody asks, so now you know.'],
    [291, 'scheduled', 'ثلاث وصفات للسردين، وواحدة فقط أفصح عنها.'],
    [339, 'scheduled', 'Menu of the new year: the old one, done better.'],
    [435, 'scheduled', 'Inventory day. We own forty spoons and thirty-nine lids.'],
    [507, 'scheduled', 'Le four est réparé. Le boulanger, pas encore.'],
    [undefined, 'draft', 'Why I salt the water twice'],
    [undefined, 'draft', 'Questions people ask at the counter, and what I say when I am tired:'],
    [58, 'draft', 'Une liste honnête de ce qui se congèle, et de ce qui ne pardonne pas'],
    [82, 'draft', 'Before and after: the wall behind the grill'],
    [130, 'draft', 'قصة أول قدر اشتريته، ولماذا ما زال معي'],
    [
      178,
      'draft',
      'Thank you to the three who washed up on Sunday: @amina.mirvak.test and two who hide',
    ],
    [undefined, 'draft', 'A map of my favourite bread'],
    [-9, 'failed', 'Lunch is ready, and so is the terrace.', NO_ANSWER],
    [-34, 'failed', 'كل ما بقي من سمك الأمس صار حساءً اليوم.', NO_ANSWER],
    [-58, 'failed', 'Every supplier of ours, with a link to each of them:', TOO_LONG],
    [-106, 'failed', 'Le menu de Noël, en photo.', NO_ANSWER],
    [-0.01, 'publishing', 'Last call for the big table tonight.'],
    [-13, 'cancelled', 'Closed for the storm. (There was no storm.)'],
    [46, 'cancelled', 'Wine evening at Dar Naji'],
  ],
}
