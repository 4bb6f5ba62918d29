import {partOf} from './hello'

interface Asked {
  name: string
  now: Date
  waiting: readonly string[]
}

/** Asks the assistant for a greeting. */
export function greetingPrompt({name, now, waiting}: Asked): string {
  const things = waiting.length > 0
  return [
    `It is ${partOf(now)} (${now.getHours()}:00) where the person is.`,
    name ? `Their name is ${name}.` : 'You do not know their name.',
    things
      ? `Waiting on them right now, most pressing first: ${waiting.join('; ')}.`
      : 'Nothing is waiting on them.',
    ...(things
      ? [
          'Greet them in ONE line of at most eighteen words: the greeting,',
          'then the FIRST of the things waiting on them, said plainly with',
          'its number, then a short offer to deal with it.',
          'Say only that one thing, never the list.',
        ]
      : [
          'Greet them in ONE short line of at most nine words and offer help,',
          'the way you would open a conversation you did not start.',
        ]),
    'Plain sentence, no quotation marks, no dashes, no emoji, no list.',
    'End it with a question mark or a full stop, never with dots.',
    'Write it in the language of the app.',
  ].join(' ')
}
