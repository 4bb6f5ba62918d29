/*
 * Describes sample chats as plain data: who takes part, what state the chat is in, and talks whose
 * lines share one starting age. Here the talks of a chat run from the oldest to the newest, as 27
 * and then 1.6 hours ago. The demo account 'amina' speaks in several chats but is not listed in
 * with, while a named maker such as 'khadija' is. Unread counts messages from the end, so a line
 * added there changes which ones are new: the 2 of the first group cover exactly its last talk.
 * Likewise answers counts lines upwards, so a line put between a question and its reply redirects
 * the reply.
 */
import type {ChatDraft} from './draft'

/**
 * The const assertion keeps to as the literal 'live'. Without it the property would widen to
 * string, and the object would no longer fit the invite type, which tells its two forms apart by
 * that field. The table invite further down needs no assertion, because it is written in place and
 * takes its literal type from the list's declared type. A live invite needs streamId and title, a
 * table invite only a code. This object is the value of invite, so a line wraps it as {carries:
 * {invite: WALK}}.
 */
const WALK = {to: 'live', streamId: 'stream-tarik', title: 'A walk through the old town'} as const

/** The demo account's other conversations on the own chat service. */
export const OWN_CHATS: ChatDraft[] = [
  {
    group: 'Thursday, table 14',
    about: 'One book each. Nobody has to finish it.',
    picture: 'book',
    with: ['leila', 'omar', 'soukaina', 'youssef'],
    is: 'pinned',
    unread: 2,
    talks: [
      {
        ago: 27,
        lines: [
          ['leila', 'Qui apporte le livre ?'],
          ['omar', 'I bring eleven. You choose one, I take ten home. Like every Thursday.'],
          ['amina', 'Last time you took twelve home.', {reactions: {'😂': ['leila', 'soukaina']}}],
          ['omar', '', {carries: {photo: 'books noon', shape: 'wide'}}],
        ],
      },
      {
        ago: 1.6,
        lines: [
          ['soukaina', 'J’ai fait trop de cornes de gazelle. Ce n’est pas un accident.'],
          ['youssef', 'I’ll bring the plates. And a second stomach.'],
        ],
      },
    ],
  },
  {
    group: 'جيران الدرب',
    with: ['khadija', 'hafsa', 'ilyas'],
    madeBy: 'khadija',
    is: 'muted',
    talks: [
      {
        ago: 51,
        lines: [
          ['khadija', 'من ترك القدر عند بابي؟ القدر جميل، وفيه عدس.'],
          ['ilyas', 'أنا. أردت أن أعتذر عن تمرين البارحة.'],
          ['khadija', 'تمرّن كل ليلة يا ولدي.', {reactions: {'❤️': ['hafsa', 'amina']}}],
        ],
      },
    ],
  },
  {
    group: 'Kiln',
    with: ['nadia', 'driss', 'houda'],
    talks: [
      {
        ago: 120,
        lines: [
          ['amina', 'The kiln is free from Saturday. Who fires what?'],
          ['driss', 'Forty lamp feet. They look like eggcups, please don’t laugh.'],
          ['houda', 'Un vase. Un seul. Il a déjà peur.'],
        ],
      },
    ],
    renamed: 'Kiln, Saturday',
  },
  {
    with: ['tarik'],
    is: 'request',
    unread: 1,
    talks: [
      {
        ago: 8,
        lines: [
          ['tarik', 'Salam Amina. Do your bowls survive a jeep? I serve oysters in the dunes.'],
        ],
      },
      {
        ago: 2.6,
        lines: [['tarik', 'Come and look', {carries: {invite: WALK}}]],
      },
    ],
  },
  {
    with: ['omar'],
    is: 'archived',
    talks: [
      {
        ago: 400,
        lines: [
          ['omar', 'I found the book on glazes. Somebody pressed a fig in it.'],
          ['amina', 'Keep the fig, I’ll take the book.'],
          ['omar', 'The fig is the better half.'],
        ],
      },
    ],
  },
  {
    // What is said on the network stands between and below these.
    with: ['youssef'],
    unread: 2,
    talks: [
      {
        ago: 52,
        lines: [
          ['youssef', 'The second kitchen has a door now.'],
          ['youssef', '', {carries: {photo: 'kitchen noon', shape: 'wide'}}],
          ['amina', 'And a window that laughs. I like it.', {reactions: {'❤️': ['youssef']}}],
          ['youssef', '', {carries: {voice: 6}}],
          ['amina', 'That was the blender, wasn’t it?', {answers: 1}],
        ],
      },
    ],
  },
  {
    with: ['khadija'],
    talks: [
      {
        ago: 2.4,
        lines: [
          [
            'khadija',
            'كرسيان فارغان، والشاي جاهز',
            {carries: {invite: {to: 'table', code: 'KILN44'}}},
          ],
        ],
      },
    ],
  },
  {
    // His application writes no invites: the page's address stands in the words.
    with: ['ilyas'],
    talks: [{ago: 5, lines: [['ilyas', 'Une partie ?\nhttps://mirvak.test/games/room/DUNE55']]}],
  },
  {
    with: ['leila'],
    talks: [
      {
        ago: 75,
        lines: [
          ['leila', 'Tu me gardes le petit bol bleu ?'],
          ['amina', 'Il a déjà ton nom dessous.'],
          ['leila', 'Avec le tréma ?', {answers: 1}],
          ['amina', 'Les deux points sont un peu grands. On dirait des yeux.'],
          ['leila', 'Parfait, il me regardera lire.', {reactions: {'❤️': ['amina']}}],
        ],
      },
    ],
  },
]
