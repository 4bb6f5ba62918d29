import type {MariassRules} from '../types'

/** How somebody comes to an online table. */
export type TableOpening =
  | {kind: 'quick'; mode: MariassRules['mode']; stake?: number}
  | {kind: 'join'; code: string}
  | {kind: 'watch'; code: string}
  | {
      kind: 'create'
      rules: Partial<MariassRules>
      name: string
      private: boolean
      stake?: number
      /** The live in which it is played. */
      live?: string
    }

/** What is sent for it. Whoever joins takes the table's own stake. */
export function openingMessage(opening: TableOpening, stakesOn: boolean, requestKey: string) {
  switch (opening.kind) {
    case 'join':
    case 'watch':
      return {t: opening.kind, code: opening.code}
    case 'quick': {
      const {mode, stake} = opening
      return {t: 'quick', mode, ...(stakesOn && stake ? {stake} : {}), requestKey}
    }
    case 'create': {
      const {rules, name, private: isPrivate, stake, live} = opening
      const more = {...(stakesOn && stake ? {stake} : {}), ...(live && {live})}
      return {t: 'create', rules, name, private: isPrivate, ...more, requestKey}
    }
  }
}

const REFUSED = new Set([
  'bad_bid',
  'illegal_card',
  'not_in_hand',
  'not_playing',
  'not_bidding',
  'not_your_seat',
  'emji_partner',
  'emji_not_played',
  'emji_off',
  'sleep_off',
  'sleep_closed',
  'sleep_done',
  'sleep_lost_trick',
])

const NOTICES = new Map([
  ['busy', 'busy'],
  ['rate_limited', 'slow'],
  ['not_your_turn', 'not_your_turn'],
  ['emji_done', 'emji_late'],
  ['emji_closed', 'emji_late'],
  ['seat_taken', 'seat_taken'],
  ['not_yours', 'not_yours'],
  ['table_full', 'table_full'],
  ['not_owner', 'not_owner'],
  ['internal', 'failed'],
])

/** What the table says to a refusal of the service. */
export const noticeFor = (code: string): string | null =>
  REFUSED.has(code) ? 'refused' : (NOTICES.get(code) ?? null)
