/**
 * Holds sample conversations as plain data, where each message gives its speaker, its own age in
 * hours and its words. Within a chat the ages fall from line to line, so the oldest message stands
 * first. Fractions make short gaps: 99.9 and 99.8 lie six minutes apart.
 */
export type Line = [by: string, hoursAgo: number, text: string]

/**
 * The two sides are with and of, and the speaker of a line is one of them. In the chat with
 * 'sofia' and of 'lea', 'amina' says nothing.
 */
type NetworkChat = {with: string /** "amina" when nobody is named. */; of?: string; lines: Line[]}

/** Conversations of the network's chat; whom the second one doesn't follow asks to write. */
export const NETWORK_CHATS: NetworkChat[] = [
  {
    with: 'youssef',
    lines: [
      ['youssef', 30, 'Are you coming on Friday? I need somebody who laughs at the first guests.'],
      ['amina', 29, 'I’ll bring six bowls and my loud cousin.'],
      ['youssef', 28.5, 'Bring the bowls.'],
      ['youssef', 1, 'And the cousin. We have too much mint.'],
    ],
  },
  {
    with: 'lea',
    lines: [
      ['lea', 50, 'J’arrive le 12 mars, train de 10 h 40. On prend le café au port ?'],
      ['amina', 49, 'Au port, à 11 h. Prends une veste, le vent est bavard.'],
      ['lea', 3, 'Billet acheté ! Et la théière vient aussi.'],
    ],
  },
  {
    with: 'khadija',
    lines: [
      ['khadija', 70, 'يا بنتي، الوعاء الأزرق انكسر. القطة تقول إنها لم تكن هناك.'],
      ['amina', 69, 'سأصنع لك واحدًا جديدًا، وواحدًا للقطة.'],
    ],
  },
  {
    with: 'samir',
    lines: [
      ['samir', 100, 'Maman appelle dans cinq minutes. On dit que je mange bien.'],
      ['amina', 99.9, 'Tu manges bien ?'],
      ['samir', 99.8, 'On dit que je mange bien.'],
    ],
  },
  {
    with: 'hugo',
    lines: [['hugo', 6, 'Bonjour ! Youssef m’a montré vos bols. Vous expédiez à Marseille ?']],
  },
  {
    with: 'sofia',
    of: 'lea',
    lines: [
      ['lea', 30, 'Tu viens toujours en mars ?'],
      ['sofia', 29, 'Si me dejan entrar con la guitarra, sí.'],
      ['lea', 28, 'La guitare a déjà sa chaise.'],
    ],
  },
]
