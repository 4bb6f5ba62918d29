/*
 * Lists posts that each carry one upright video, as drafts and not yet as records. seedWorld mixes
 * them with its other drafts, and seedPosts then writes them with their replies. The older copies
 * for long feeds are drawn from them too, without the replies.
 */
import type {Draft} from './draft'

/**
 * `ago` counts hours back from the moment of seeding, so 12 is half a day. `video` holds scene,
 * alt text and shape, and a reply holds author, text and further replies to it. `liked` becomes a
 * bare number for strangers, not like records. Scene, author and `ago` together name the drawn
 * file, so two drafts that agree in all three would share it.
 */
export const VIDEOS: Draft[] = [
  {
    by: 'karim',
    ago: 12,
    text: 'Lesson one: the sea moves first.',
    video: ['sea noon', 'A beginner on a board in small waves', 'tall'],
    liked: 640,
    replies: [['grace', 'Lesson two: so do I, backwards.']],
  },
  {
    by: 'amina',
    ago: 32,
    text: 'From lump to bowl in forty seconds. The other forty years are not in the video. #ceramics',
    video: ['bowl sand', 'Hands pulling up the wall of a bowl on the wheel', 'tall'],
    liked: 3900,
    replies: [
      ['lea', 'Je l’ai regardée onze fois.'],
      ['tom', 'The sound! More of the sound.'],
    ],
  },
  {
    by: 'soukaina',
    ago: 46,
    text: 'Le pliage du msemen, pour ceux qui disent « je n’y arriverai jamais ». #cuisine',
    video: ['msemen', 'Des mains plient une pâte fine en carré', 'tall'],
    liked: 1210,
    replies: [['kenza', 'J’y suis arrivée. C’était rond.']],
  },
  {
    by: 'rachid',
    ago: 62,
    text: 'Sunrise, not sped up. It just goes like this. #desert',
    video: ['dunes dawn', 'The sun comes up behind a line of dunes', 'tall'],
    liked: 5100,
    replies: [['ben', 'That’s the earth turning, you know.', [['rachid', 'I’ll tell the camel.']]]],
  },
  {
    by: 'ilyas',
    ago: 80,
    text: 'ثلاثون ثانية من مقام النهاوند، وقطة لا تحترم الفواصل.',
    video: ['lute', 'عازف عود وقطة تمر أمام الكاميرا', 'tall'],
    liked: 2480,
  },
  {
    by: 'driss',
    ago: 96,
    text: 'Hole 413.',
    video: ['lamp', 'A drill meets a copper lamp, then the light goes on', 'tall'],
    liked: 870,
  },
  {
    by: 'jonas',
    ago: 112,
    text: 'She floats.',
    video: ['harbour noon', 'A small wooden boat is let down into the water', 'tall'],
    liked: 1944,
    replies: [
      ['amina', 'I’m crying into clay.'],
      ['paolo', 'Name?', [['jonas', '“Finally”.']]],
    ],
  },
  {
    by: 'youssef',
    ago: 128,
    text: 'The sound that tells you to turn the fish. #food',
    video: ['sardines', 'Sardines in a very hot pan', 'tall'],
    liked: 760,
  },
  {
    by: 'yara',
    ago: 144,
    text: 'كيف أرسم قطة في ست خطوات، والسابعة من اقتراح القطة.',
    video: ['cat', 'قطة تُرسم خطًا بعد خط', 'tall'],
    liked: 3340,
  },
]
