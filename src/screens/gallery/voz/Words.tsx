/*
 * Feeds made-up states of the game to the functions that word prompts, calls and news, and shows
 * what comes back. The states are built once from a seeded game, by laying changed pieces or
 * phases over it, and paired with what is to be worded. The wording itself happens on each render
 * with the current translator, always from the view of seat 0.
 */
import {useLingui} from '@lingui/react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {newSigGame} from '@/lib/voz/engine/engine'
import type {SigEvent, SigState} from '@/lib/voz/engine/types'
import {S, SFONT, SRADIUS} from '@/lib/voz/look/look'
import type {CallWords, TableCall} from '@/lib/voz/words/call'
import {wordsForCall} from '@/lib/voz/words/calls'
import {newsCallsFor} from '@/lib/voz/words/news'
import {promptFor} from '@/lib/voz/words/prompts'
import {bareWords, waitingWords, whoseWords} from '@/lib/voz/words/touches'
import {Group} from '../pieces'
import {OnSand} from './OnSand'

/**
 * One for each seat, mixing Latin and Arabic script so that both turn up within the sentences.
 */
const NAMES = ['Sidi', 'السالكة', 'Aïchetou', 'محمد']
const seats = [
  {team: 0, house: false},
  {team: 0, house: true},
  {team: 1, house: false},
  {team: 1, house: true},
] as const
/**
 * `more` is spread last and so wins over the new game. The fixed seed starts every state alike
 * apart from its rules.
 */
const game = (rules: object, more: Partial<SigState> = {}): SigState => ({
  ...newSigGame({rules, seats: [...seats], seed: 5}),
  ...more,
})

const two = game({edition: 2})
const open = game({edition: 2, sharib: true})
const walks = game({edition: 2, oct31: true})
const one = game({})
/**
 * Changes pieces by id and copies the rest: an id without an entry spreads undefined, which adds
 * nothing. With {11: {at: -1}} only piece 11 moves. The given state is left as it was, so `two`
 * can be the base of many samples.
 */
const at = (state: SigState, places: Record<number, Partial<SigState['pieces'][number]>>) => ({
  ...state,
  pieces: state.pieces.map(piece => ({...piece, ...places[piece.id]})),
})
/**
 * Unlocks every piece and gives them all to seats 0 and 1, whichever team they belong to.
 */
const freed = (state: SigState) =>
  at(state, Object.fromEntries(state.pieces.map(({id}) => [id, {locked: false, owners: [0, 1]}])))
/**
 * Puts both sets of twelve on 36 to 47: pieces 0 and 12 both land on 36, pieces 11 and 23 on 47.
 */
const swapped = (state: SigState) =>
  at(
    state,
    Object.fromEntries(state.pieces.map(({id}) => [id, {at: 36 + (id % 12), locked: false}])),
  )

const waits = (name: 'sig' | 'bagra' | 'hajba', frees: number) => ({
  ...two,
  pending: [{name, frees, throw: 0}],
})

/**
 * The state matters as much as the call. The same `sig` of seat 0 is paired with a pending throw,
 * with other rules, and with pieces that are all unlocked, since `wordsForCall` receives both. A
 * repeat with seat 1 shows it from the other side, as only seat 0 is mine.
 */
const CALLS: [SigState, TableCall][] = [
  [waits('sig', 1), {kind: 'sig', seat: 0}],
  [waits('bagra', 2), {kind: 'bagra', seat: 0}],
  [waits('hajba', 4), {kind: 'hajba', seat: 0}],
  [open, {kind: 'sig', seat: 0}],
  [freed(two), {kind: 'sig', seat: 0}],
  [
    at(walks, Object.fromEntries(walks.pieces.map(({id}) => [id, {locked: false}]))),
    {kind: 'sig', seat: 0},
  ],
  [
    at(walks, Object.fromEntries(walks.pieces.map(({id}) => [id, {locked: false}]))),
    {kind: 'sig', seat: 1},
  ],
  [two, {kind: 'number', cancel: {by: 4}}],
  [two, {kind: 'number', cancel: {by: 3}}],
  [two, {kind: 'donkey', count: 1}],
  [two, {kind: 'donkey', count: 2, lost: [4, 4]}],
  [two, {kind: 'donkeyFirst'}],
  [one, {kind: 'atyar', team: 0}],
  [two, {kind: 'atyar', team: 0, gather: true}],
  [swapped(two), {kind: 'atyar', team: 0, gather: true}],
  [two, {kind: 'atyar', team: 0, by: 'owner'}],
  [
    {...two, atyar: true},
    {kind: 'endgame', team: 1},
  ],
  [game({preset: 'adrar'}, {atyar: true}), {kind: 'endgame', team: 1}],
  [one, {kind: 'open'}],
  [one, {kind: 'tlab'}],
  [one, {kind: 'shila'}],
]

/**
 * Events with `by` and `for` come both ways round, so that the reader at seat 0 is once the one
 * who acts and once the one it is done for.
 */
const NEWS: SigEvent[] = [
  {type: 'redouf-made', by: 0, for: 1, pieces: [3]},
  {type: 'redouf-made', by: 1, for: 0, pieces: [3, 4]},
  {type: 'redouf-split', by: 0, for: 1, kept: [3], mine: [4, 5]},
  {type: 'redouf-split', by: 1, for: 0, kept: [3], mine: [4]},
  {type: 'redouf-off', by: 0, for: 1},
  {type: 'tamenka', seat: 1},
]

const moving = (state: SigState, banked: number[]) => ({...state, phase: 'moving' as const, banked})
/**
 * The flag is handed to `promptFor` apart from the state. It has to be set to fit the `turn` of
 * the sample, as nothing here derives one from the other.
 */
const PROMPTS: [SigState, mine: boolean][] = [
  [one, true],
  [{...one, open: [true, true]}, true],
  [{...one, open: [true, true], chain: [{name: 'sig', count: 8, faces: [], plain: 1}]}, true],
  [two, true],
  [at(walks, Object.fromEntries(walks.pieces.map(({id}) => [id, {locked: false}]))), true],
  [at(two, {11: {at: -1, locked: false, owners: [0]}}), true],
  [{...two, phase: 'endgame'}, true],
  [moving(open, [5, 4, 3]), true],
  [moving(at(open, {0: {at: 20}, 12: {at: 30}}), [5]), true],
  [two, false],
  [{...two, turn: 1}, false],
  [moving(open, [5]), false],
  [moving({...open, turn: 1}, [5]), false],
]

/** All that the table says, in the language of the app. */
export function Words() {
  const {i18n} = useLingui()
  // Bound because it is passed round as a bare function, and `_` would lose its `this` without it.
  const say = i18n._.bind(i18n)
  const isMine = (seat: number) => seat === 0
  const kindOf = (team: number) => (team === 0 ? 'twigs' : 'dung')
  // A call that yields null or undefined adds no card, and a list of words is flattened into one
  // card for each.
  const calls = CALLS.flatMap(
    ([state, call]) => wordsForCall(call, state, say, isMine, kindOf, 0) ?? [],
  )
  // Pieces 3 and 15 are off the board, one owned by the near seats 0 and 1, the other by seats 2
  // and 3. `deaths` lists the same two ids and has to stay in step with this.
  const dead = at(two, {3: {at: -1, owners: [0, 1]}, 15: {at: -1, owners: [2, 3]}})
  const deaths = [3, 15].map(piece => ({piece, delay: 1}))
  const news = newsCallsFor(
    NEWS.map(event => ({event, delay: 0})),
    dead,
    NAMES,
    say,
    isMine,
    deaths,
  ).map(({words}) => words)
  // Finished strings, unlike the calls, which carry a big and a small text and a tone.
  const prompts = [
    ...PROMPTS.map(([state, mine]) => promptFor(state, NAMES, mine, say, kindOf)),
    whoseWords([1], NAMES, say),
    whoseWords([0, 1], NAMES, say),
    bareWords(say),
    waitingWords(say, true),
    waitingWords(say, false),
  ]
  return (
    <>
      <Group title="Prompts">
        {prompts.map((words, at) => (
          <OnSand key={at} text={words} />
        ))}
      </Group>
      <Group title="Calls">
        {[...calls, ...news].map((words, at) => (
          <Said key={at} {...words} />
        ))}
      </Group>
    </>
  )
}

/**
 * One ink for each tone that `Said` looks up; words without a tone fall back to `plain`.
 */
const INKS = {gold: S.goldBright, ember: S.ember, plain: S.text}

/**
 * The small line is always drawn, the big one only when it has text. The double negation turns an
 * empty string into false, which React Native can skip, whereas a bare string outside a Text is an
 * error.
 */
const Said = ({big, small, tone = 'plain'}: Partial<CallWords>) => (
  <View style={[a.p_sm, {backgroundColor: S.duskDeep, borderRadius: SRADIUS.chip}]}>
    {!!big && (
      <Text style={[a.text_center, a.font_bold, {color: INKS[tone], fontSize: SFONT.title}]}>
        {big}
      </Text>
    )}
    <Text style={[a.text_center, {color: S.text, fontSize: SFONT.body}]}>{small}</Text>
  </View>
)
