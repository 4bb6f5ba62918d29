/** The game's own sounds. Every loop is as long as the others, and on the same beat. */

export const BAR_SECONDS = 2
/**
 * Four bars make one loop (8 / 2 = 4), so bars begin at 0, 2, 4 and 6 seconds and the wrap at 8
 * falls on a bar line too. Keep this a whole multiple of BAR_SECONDS.
 */
export const LOOP_SECONDS = 8

/**
 * The keys are the names that TIER_LAYERS uses. Since the type is keyed by plain string, a
 * misspelt layer still compiles and finds no file at run time. The bundler resolves require only
 * from a literal path, so the paths can't be put together in a loop. The tests take the beat to be
 * the first loop opened, so it stays first.
 */
export const LOOP_TRACKS: Readonly<Record<string, number>> = {
  beat: require('../../../../../assets/drellin/beat.wav'),
  bass: require('../../../../../assets/drellin/bass.wav'),
  bassUp: require('../../../../../assets/drellin/bassUp.wav'),
  choir: require('../../../../../assets/drellin/choir.wav'),
  full: require('../../../../../assets/drellin/full.wav'),
  fullUp: require('../../../../../assets/drellin/fullUp.wav'),
  melody: require('../../../../../assets/drellin/melody.wav'),
  melodyUp: require('../../../../../assets/drellin/melodyUp.wav'),
  mix0: require('../../../../../assets/drellin/mix0.wav'),
  mix1: require('../../../../../assets/drellin/mix1.wav'),
  mix2: require('../../../../../assets/drellin/mix2.wav'),
  mix3: require('../../../../../assets/drellin/mix3.wav'),
  mix4: require('../../../../../assets/drellin/mix4.wav'),
}

/** What sounds beside the beat at each tier. */
export const TIER_LAYERS: readonly (readonly string[])[] = [
  ['mix0'],
  ['mix1', 'bass'],
  ['mix2', 'bass', 'melody'],
  ['mix3', 'bassUp', 'melodyUp', 'full'],
  ['mix4', 'bassUp', 'melodyUp', 'choir', 'fullUp'],
]

/**
 * Left without a type of its own, so that the keys stay exact names for Effect; the cast on each
 * line gives the number type instead.
 */
export const SOUND_EFFECTS = {
  bank: require('../../../../../assets/drellin/bank.wav') as number,
  checkpoint: require('../../../../../assets/drellin/checkpoint.wav') as number,
  jackpot: require('../../../../../assets/drellin/jackpot.wav') as number,
  miss: require('../../../../../assets/drellin/miss.wav') as number,
  offkey: require('../../../../../assets/drellin/offkey.wav') as number,
  revive: require('../../../../../assets/drellin/revive.wav') as number,
  ride: require('../../../../../assets/drellin/ride.wav') as number,
  tierup: require('../../../../../assets/drellin/tierup.wav') as number,
}

/**
 * Follows the keys above: a new sound becomes a valid Effect by itself, and a wrong name in
 * EFFECT_VOICES fails to compile.
 */
export type Effect = keyof typeof SOUND_EFFECTS

/** How many players an effect has; one, where none is named. */
export const EFFECT_VOICES: Partial<Record<Effect, number>> = {}

/**
 * Twelve tones, told apart by their index alone, so the order of the lines matters.
 */
export const TONES_A: readonly number[] = [
  require('../../../../../assets/drellin/tone_a0.wav'),
  require('../../../../../assets/drellin/tone_a1.wav'),
  require('../../../../../assets/drellin/tone_a2.wav'),
  require('../../../../../assets/drellin/tone_a3.wav'),
  require('../../../../../assets/drellin/tone_a4.wav'),
  require('../../../../../assets/drellin/tone_a5.wav'),
  require('../../../../../assets/drellin/tone_a6.wav'),
  require('../../../../../assets/drellin/tone_a7.wav'),
  require('../../../../../assets/drellin/tone_a8.wav'),
  require('../../../../../assets/drellin/tone_a9.wav'),
  require('../../../../../assets/drellin/tone_a10.wav'),
  require('../../../../../assets/drellin/tone_a11.wav'),
]

/**
 * As long as TONES_A: the tests expect twelve players to serve both sets, each changing its file
 * in place.
 */
export const TONES_B: readonly number[] = [
  require('../../../../../assets/drellin/tone_b0.wav'),
  require('../../../../../assets/drellin/tone_b1.wav'),
  require('../../../../../assets/drellin/tone_b2.wav'),
  require('../../../../../assets/drellin/tone_b3.wav'),
  require('../../../../../assets/drellin/tone_b4.wav'),
  require('../../../../../assets/drellin/tone_b5.wav'),
  require('../../../../../assets/drellin/tone_b6.wav'),
  require('../../../../../assets/drellin/tone_b7.wav'),
  require('../../../../../assets/drellin/tone_b8.wav'),
  require('../../../../../assets/drellin/tone_b9.wav'),
  require('../../../../../assets/drellin/tone_b10.wav'),
  require('../../../../../assets/drellin/tone_b11.wav'),
]
