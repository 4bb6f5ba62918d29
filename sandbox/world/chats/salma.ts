/*
 * Holds one long chat as a list of talks, plain data with no logic. The talks run from the newest
 * to the oldest, but the lines inside each talk read downwards in the order they were said. A new
 * talk therefore goes where its age belongs: one from 60 hours ago stands between 54 and 78.
 * Together the lines use every form of Carried and every value of is, and some occur just once,
 * such as the film, the paper, the link, the shared post and the deleted message. Removing such a
 * line takes away the only sample of its kind in this chat.
 */
import type {Talk} from './draft'

/**
 * The place sent in the talk of 54 hours ago. It is itself a whole Carried value, so the line says
 * carries: LOOM with no further wrapping, unlike an invite. No const assertion is needed, since
 * its fields are plain strings and numbers and no literal has to be kept. The coordinates are
 * decimal degrees, and the minus sign puts the longitude west of Greenwich; without it the point
 * would lie about ten degrees further east. Because the object is declared apart from its use, the
 * compiler reports a required field that is lacking but lets an extra one pass.
 */
const LOOM = {
  place: 'Coopérative Al Baraka',
  address: 'Derb Sidi Ahmed, Fès',
  latitude: 34.0619,
  longitude: -4.9786,
}

/**
 * The live invite that closes the talk of 252 hours ago, sent with an empty text so that the
 * invite is all the message holds. The const assertion keeps 'live' a literal type; as a plain
 * string it would match neither form of invite and the list would not compile. The same talk opens
 * with the other form, a table invite with a code and with words beside it, so both forms stand in
 * one talk. Lines placed among them need care: answers counts upwards from the reply, so in the
 * first talk answers: 1 points to the kitchen line just above it.
 */
const KILN = {to: 'live', streamId: 'kiln-opening', title: 'The kiln opens'} as const

/** A long friendship between a potter and a weaver: a message of every kind, the newest talk first. */
export const SALMA: Talk[] = [
  {
    ago: 4,
    lines: [
      ['salma', 'Le tapis est sorti du métier !'],
      ['salma', '', {carries: {photo: 'rug red', shape: 'tall'}, reactions: {'😮': ['amina']}}],
      ['amina', 'It’s bigger than my kitchen.'],
      ['salma', 'Alors change de cuisine.', {answers: 1, reactions: {'😂': ['amina']}}],
      ['amina', 'I’ll ask Youssef. He has two.'],
      ['salma', 'Tu viens le chercher samedi ?'],
      ['amina', 'Saturday, by the morning train.'],
      ['salma', 'Je t’attends au café de la gare, celui avec le chat.'],
      ['amina', 'The cat and I are on good terms.'],
      ['salma', 'À samedi, alors. Prends un sac solide.'],
    ],
  },
  {
    ago: 30,
    lines: [
      ['amina', 'Which thread is this? My cousin wants to know.'],
      ['amina', '', {carries: {photo: 'wool', shape: 'square'}}],
      ['salma', '', {carries: {voice: 40}}],
      ['amina', 'Forty seconds for one thread?'],
      ['salma', 'C’était la version courte.', {reactions: {'😂': ['amina']}}],
      ['salma', '', {carries: {voice: 2}}],
      ['amina', 'Now I understand. Madder, twice in the bath.'],
      ['salma', 'Deux fois, et jamais le mardi.'],
      ['amina', 'Why not on Tuesdays?'],
      ['salma', 'Le mardi, je dors.'],
    ],
  },
  {
    ago: 54,
    lines: [
      ['salma', 'Voici l’atelier, pour ta cousine.', {carries: LOOM}],
      ['amina', 'She’ll find it. She once found me in Casablanca.'],
      ['salma', 'La porte est bleue. Toutes les portes sont bleues. Sonne partout.'],
      ['amina', '', {carries: {photo: 'door blue', shape: 'tall'}}],
      ['amina', 'This one?'],
      ['salma', 'Presque. Celle d’à côté, avec moins de bleu.'],
      ['amina', 'I’ll send her with a bowl, so you know her.'],
      ['salma', 'Je la reconnaîtrai au bruit.'],
      ['amina', 'That’s my family, yes.', {is: 'edited'}],
      ['salma', 'Embrasse-les tous, même le bruyant.'],
    ],
  },
  {
    ago: 78,
    lines: [
      ['salma', 'La liste de prix, comme promis.'],
      ['salma', '', {carries: {paper: 'Tapis et prix, printemps.pdf'}}],
      ['amina', 'You wrote "flying" beside the third one.'],
      ['salma', 'Il est très léger.'],
      ['amina', 'How much does flying cost?', {answers: 1}],
      ['salma', 'La TVA est comprise.', {reactions: {'😂': ['amina']}}],
      ['amina', 'Then I take the one that stays on the floor.'],
      ['salma', '', {is: 'deleted'}],
      ['salma', 'Pardon, mauvais prix. Le bon est plus bas, profites-en.'],
      ['amina', 'Deal, before you find another mistake.'],
    ],
  },
  {
    ago: 101,
    lines: [
      ['amina', 'Have you seen this?', {carries: {postOf: 'youssef'}}],
      ['salma', 'Il ouvre vraiment vendredi ?'],
      ['amina', 'The walls think so. The stove has doubts.'],
      ['salma', 'Je lui fais un petit tapis pour la porte.'],
      ['amina', 'He’ll cook on it.'],
      ['salma', 'Alors en laine brute, ça résiste au feu.', {reactions: {'👏': ['amina']}}],
      ['amina', 'You have met him.'],
      ['salma', 'Une fois. Il m’a donné des sardines dans une serviette.'],
      ['amina', 'That means he likes you.'],
      ['salma', 'La serviette aussi sentait bon.'],
    ],
  },
  {
    ago: 126,
    lines: [
      ['salma', 'Regarde comme elle tourne.', {carries: {film: true}}],
      ['amina', 'Is that the lamp from Driss?'],
      ['salma', 'Oui. Trois cents trous, je les ai comptés un dimanche de pluie.'],
      ['amina', 'It rained all Sunday?'],
      ['salma', 'Jusqu’à deux cent quatre-vingts.', {reactions: {'❤️': ['amina']}}],
      ['amina', 'And the last twenty?'],
      ['salma', 'Au soleil. Moins poétique.'],
      ['amina', 'I want one for the studio.'],
      ['salma', 'Dis-lui que tu viens de ma part. Il ajoutera un trou.'],
      ['amina', 'Three hundred and one, then.'],
    ],
  },
  {
    ago: 150,
    lines: [
      ['amina', '', {carries: {photo: 'bowl blue', shape: 'square'}}],
      ['amina', '', {carries: {photo: 'cups', shape: 'wide'}}],
      ['amina', 'New glaze. What do you see?'],
      ['salma', 'La mer, un jour sans vent.'],
      ['amina', 'I see the crack on the left.'],
      ['salma', 'C’est l’horizon.', {answers: 1, reactions: {'❤️': ['amina'], '🔥': ['amina']}}],
      ['amina', 'I’ll sell it as a view, then.'],
      ['salma', 'Garde-le. On ne vend pas le premier.'],
      ['amina', 'That’s what you said of the first nine.'],
      ['salma', 'Et tu as neuf très beaux bols.'],
    ],
  },
  {
    ago: 175,
    lines: [
      [
        'salma',
        'J’ai lu ceci dans le train.',
        {
          carries: {
            link: 'https://www.weavers.example/journal/seven-knots',
            title: 'Seven knots that hold a house together',
            description:
              'A walk through the workshops of Fès, from the dyers’ street to the roofs.',
          },
        },
      ],
      ['amina', 'Are you in it?'],
      ['salma', 'Mon coude, troisième photo.'],
      ['amina', 'A famous elbow.', {reactions: {'😂': ['salma']}}],
      ['salma', 'Il signe des autographes le jeudi.'],
      ['amina', 'Does the elbow do bowls, too?'],
      ['salma', 'Il les casse surtout.'],
      ['amina', 'Then it stays in Fès.'],
      ['salma', 'Il est vexé. Je lui mets un gant.'],
      ['amina', 'Give it my respect.'],
    ],
  },
  {
    ago: 200,
    lines: [
      ['salma', 'Ma tante demande la recette des biscuits. Je transmets mot pour mot.'],
      [
        'amina',
        'Take as much flour as the blue bowl holds, but not the new blue bowl, the old one, which is ' +
          'smaller than it looks. Add butter until your sister says stop, and then a little more, because ' +
          'your sister always says stop too early. Sugar: one glass. Almonds: two glasses, and one for the ' +
          'cook. Orange water: pour, count to three, regret it, and go on. Knead it the way you would wake ' +
          'somebody who has to catch a bus. Let it rest while you look for the tray, which is at the ' +
          'neighbour’s. Shape small moons. Bake them until the stairs smell of it and the children from ' +
          'the second floor happen to come by. They keep for a week in a tin, in theory.',
      ],
      ['salma', 'En théorie !', {answers: 1, reactions: {'😂': ['amina']}}],
      ['salma', 'Elle demande la taille du verre.'],
      ['amina', 'The one with the gold edge that nobody may use.'],
      ['salma', 'Elle l’a. Personne n’a le droit.'],
      ['amina', 'Then she’s ready.'],
      ['salma', '', {carries: {photo: 'pastry', shape: 'wide'}}],
      ['amina', 'They look like moons!'],
      ['salma', 'Des lunes un peu saoules, dit ma tante.'],
    ],
  },
  {
    ago: 226,
    lines: [
      ['amina', 'عيدك مبارك يا سلمى'],
      ['salma', 'وعيدك مبارك، لك ولكل من يكسر الأواني في بيتكم'],
      ['amina', 'هذا العام كسرنا اثنتين فقط', {reactions: {'👏': ['salma']}}],
      ['salma', 'تقدّم كبير'],
      ['amina', '🎉'],
      ['salma', '❤️❤️❤️'],
      ['salma', 'خالتي تسأل: هل بقي شيء من الكعك؟'],
      ['amina', 'بقي الصحن'],
      ['salma', 'أرسلي الصحن إذن، وسيعود إليك ممتلئًا'],
      ['amina', 'اتفقنا، مع أول قطار'],
    ],
  },
  {
    ago: 252,
    lines: [
      ['salma', 'Une partie de cartes ?', {carries: {invite: {to: 'table', code: 'MINT42'}}}],
      ['amina', 'Not after last time.'],
      ['salma', 'Tu as gagné, la dernière fois.'],
      ['amina', 'Exactly. I stop while I’m ahead.', {reactions: {'👏': ['salma']}}],
      ['salma', 'De la part de ma sœur, qui boude :', {is: 'forwarded'}],
      ['amina', 'What does your sister say?'],
      ['salma', 'Rien. Elle boude très bien.'],
      ['amina', 'Tell her that she may deal next time.'],
      ['salma', 'Elle a souri. Un peu, du côté gauche.'],
      ['amina', '', {carries: {invite: KILN}}],
    ],
  },
  {
    ago: 280,
    lines: [
      ['amina', 'Hello Salma, it’s Amina, the one with the bowls at the market.'],
      ['salma', 'Celle qui a échangé une théière contre un coussin ?'],
      ['amina', 'That one. The cushion sleeps in my bed now, I sleep beside it.'],
      ['salma', 'La théière a sa propre étagère.'],
      ['amina', '', {carries: {photo: 'cushion', shape: 'square'}, is: 'early'}],
      ['salma', 'Il a bonne mine.'],
      ['amina', 'Shall we do that again? A rug for twelve bowls?'],
      ['salma', 'Quinze bols, et je t’apprends un nœud.'],
      ['amina', 'Twelve bowls, and I teach you to centre clay.'],
      ['salma', 'Marché conclu. Ma mère dit que nous sommes folles.'],
    ],
  },
]
