/*
 * Makes the matches that run on this phone, by three routes that end in the same `LocalSigGame`.
 * `start` settles the board first, then the seats, then the opening state, and last the names,
 * since each step reads the ones before. `resume` rebuilds a match from what was saved, and falls
 * back to `start` when nothing was. `startLesson` uses fixed settings and touches neither the
 * saved match nor the play count.
 */
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {IS_GAMES_APP} from '@/env'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {newSigGame} from '@/lib/voz/engine/engine'
import type {SigSeat, SigState} from '@/lib/voz/engine/types'
import {houseTableGame} from '@/lib/voz/house-tables/games'
import {
  houseHostOf,
  houseHostSeat,
  houseTableAt,
  type SigHouseHost,
} from '@/lib/voz/house-tables/host'
import {LESSON_ME, lessonGame} from '@/lib/voz/lesson/lesson'
import {seatTable} from '@/lib/voz/seats/plan'
import {namesForResume} from '@/lib/voz/seats/resume'
import {SIG_ONE_ON_ONE, type SigPieces, type SigTableSpec, theirPieces} from '@/lib/voz/seats/table'
import {houseNameAt, pickHouseNames} from '@/lib/voz/words/house-names'
import {PIECE_WORDS} from '@/lib/voz/words/pieces'
import {notePlay} from '@/state/games/stats'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSession} from '@/state/session'
import {getSavedSig, saveSig} from '@/state/voz/saved'
import {getSigSettings, type SigSettings, sigLocalRules, tableOf} from '@/state/voz/settings'

/** A match that runs on this phone. Another key is another match. */
export interface LocalSigGame {
  /**
   * A new match takes the time it began; a resumed one keeps the key it was saved with, and so
   * counts as the same match.
   */
  key: number
  initial: SigState
  /** By seat. */
  names: string[]
  settings: SigSettings
  table: SigTableSpec
  /** The seat of the phone's owner, or null when people share the phone. */
  me: number | null
  /**
   * Null when the seating plan names no sides.
   */
  sideNames: [string, string] | null
  /** The coach teaches the game. Such a match is never kept and counts nowhere. */
  lesson?: true
}

/**
 * An upper bound that is not reached: `luck` is a whole number from 0 to 2^31 - 1, which fits a
 * positive signed 32-bit integer.
 */
const LUCK = 2 ** 31

/** Whoever keeps a table says on which board it is played, and how well they do. */
const houseDealt = (settings: SigSettings, host: SigHouseHost | null): SigSettings =>
  host
    ? {...settings, preset: 'tagant', holes: host.holes, level: host.level, openStart: true}
    : settings

interface Dealt {
  settings: SigSettings
  seats: SigSeat[]
  me: number | null
  host: SigHouseHost | null
}

/** A house table is taken over as it stands by now. Any other begins. */
function firstState({settings, seats, me, host}: Dealt): SigState {
  // Null without a host. The house's match is taken over when there is a host, a place and a seat
  // for the owner; if one is lacking, a new match begins, still on the host's board, as `start`
  // has already dealt the settings.
  const place = host && houseTableAt(host)
  if (host && place && me !== null) {
    const luck = Math.floor(Math.random() * LUCK)
    return houseTableGame(host, place, seats, me, {luck}).state
  }
  // An even chance for either team. Seat 0 opens, or else the first seat of team 1, so with teams
  // 0, 1, 0, 1 that is seat 1. The seats must include team 1, as `findIndex` gives -1 otherwise.
  const first = Math.random() < 0.5 ? 0 : seats.findIndex(({team}) => team === 1)
  const rules = sigLocalRules(settings, IS_GAMES_APP || host !== null)
  return newSigGame({preset: settings.preset, rules, seats, first})
}

/** Begins matches, and takes up the one that was left. */
export function useLocalGames() {
  const {t, i18n} = useLingui()
  const {rtl: arabic} = useReading()
  const {currentAccount} = useSession()
  const profile = useCurrentAccountProfile()
  // Falls from the display name to the handle, and to "You" when nobody is signed in. A name that
  // is blank after cleaning counts as none.
  const own =
    sanitizeDisplayName(profile?.displayName) ||
    (currentAccount ? displayHandle(currentAccount.handle) : t`You`)
  const player = (number: number) => t`Player ${i18n.number(number)}`
  const pieces = (kind: SigPieces) => i18n._(PIECE_WORDS[kind])

  const start = (table: SigTableSpec): LocalSigGame => {
    const host = houseHostOf(table)
    const settings = houseDealt(getSigSettings(), host)
    const plan = seatTable(table)
    const {seats, people, numbers, me} = plan
    const initial = firstState({settings, seats, me, host})
    const hostName = host && houseNameAt(host.name, arabic)
    const hostSeat = host ? houseHostSeat(seats) : -1
    // One name is asked for per house seat, then the host's is dropped so that nobody else at the
    // table bears it. The list is used up from the front as the seats are walked, so a name is
    // given out once.
    const house = pickHouseNames(seats.filter(seat => seat.house).length, arabic).filter(
      name => name !== hostName,
    )
    // The order of the tests matters: owner and host are settled before the general house case, or
    // the host would draw a random name. A blank name of a person becomes a number: at index 2,
    // without one in `numbers`, "Player 3".
    const names = seats.map((seat, index) => {
      if (index === me) return own
      if (index === hostSeat) return hostName ?? ''
      if (seat.house) return house.shift() ?? ''
      return people[index]?.trim() || player(numbers[index] ?? index + 1)
    })
    // Index 0 holds the pieces chosen in the settings and index 1 the other kind. They name a side
    // whose own name is blank.
    const kinds = [settings.pieces, theirPieces(settings.pieces)]
    const side = (of: 0 | 1) => plan.sideNames?.[of].trim() || pieces(kinds[of])
    // Beginning gives up the match saved before. From here until another save, `resume` would
    // begin a new one.
    saveSig(null)
    notePlay('sig')
    return {
      key: Date.now(),
      initial,
      names,
      settings,
      table,
      me,
      sideNames: plan.sideNames && [side(0), side(1)],
    }
  }

  const resume = (): LocalSigGame => {
    const saved = getSavedSig()
    if (!saved) return start(tableOf(getSigSettings()))
    // Three cases: signed out gives "You", a loaded profile gives the own name, and an account
    // whose profile has not arrived gives null, which leaves the name to `namesForResume`.
    const me = !currentAccount ? t`You` : profile ? own : null
    const {key, state: initial, settings, table} = saved
    const names = namesForResume(saved, {me, arabic, player, pieces})
    return {key, initial, settings, table, me: saved.me, ...names}
  }

  const startLesson = (): LocalSigGame => {
    // A copy with the lesson's values laid over it, so the player's own settings stay as they
    // were. The spread has to come first, or the stored preferences would win. The rules below are
    // then made from this copy.
    const settings: SigSettings = {
      ...getSigSettings(),
      preset: 'tagant',
      openStart: true,
      holes: 12,
      level: 0,
      autoMove: false,
      autoThrow: false,
    }
    return {
      key: Date.now(),
      settings,
      table: SIG_ONE_ON_ONE,
      me: LESSON_ME,
      sideNames: null,
      initial: lessonGame(sigLocalRules(settings)),
      names: [own, ...pickHouseNames(1, arabic)],
      lesson: true,
    }
  }

  return {start, resume, startLesson}
}
