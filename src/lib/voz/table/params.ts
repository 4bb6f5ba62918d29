import {isRecord, someText} from '@/base/values'
import {IS_GAMES_APP} from '@/env'
import type {SigTableAsk} from '@/lib/voz/api/line/types'
import {readSeat, readTeam} from './invite-push'
import {cleanTableName} from './names'

/** What a way to an online table says of it. Absent is whatever was not said, or makes no sense. */
export interface TableParams {
  code?: string
  watch?: true
  quick?: true
  create?: true
  /** How many sit on each side of a quick table. */
  side?: number
  /** When it was opened: each opening is a screen of its own. */
  at?: number
  /** The invite that was answered, and the place that it offers. */
  invite?: string
  team?: 0 | 1
  seat?: number
  /** Who is to be invited as soon as the table stands. */
  inviteTo?: string[]
  name?: string
}

/** What a new table takes from the player's settings. */
interface LobbyTableRules {
  openStart?: boolean
  holes?: 16 | 21
}

const isYes = (value: unknown) => value === true || value === 'true' || value === '1'

function countOf(value: unknown): number | undefined {
  if (typeof value === 'string') return /^\d{1,15}$/.test(value) ? Number(value) : undefined
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined
}

export function readTableParams(raw: unknown): TableParams {
  if (!isRecord(raw)) return {}
  const code = someText(raw.code)
  const invite = someText(raw.invite)
  const side = countOf(raw.side)
  const at = countOf(raw.at)
  const team = readTeam(raw.team)
  const seat = readSeat(raw.seat)
  const inviteTo = (Array.isArray(raw.inviteTo) ? raw.inviteTo : []).filter(
    (did): did is string => typeof did === 'string' && did !== '',
  )
  const name = cleanTableName(raw.name)
  return {
    ...(code && {code}),
    ...(isYes(raw.watch) && {watch: true}),
    ...(isYes(raw.quick) && {quick: true}),
    ...(isYes(raw.create) && {create: true}),
    ...(side !== undefined && {side}),
    ...(at !== undefined && {at}),
    ...(invite && {invite}),
    ...(team !== null && {team}),
    ...(seat !== null && {seat}),
    ...(inviteTo.length > 0 && {inviteTo}),
    ...(name && {name}),
  }
}

/** What the table's service is asked for. Without a code and without haste it is a table of one's own. */
export function askOf(
  params: TableParams,
  rules?: LobbyTableRules,
  gamesApp = IS_GAMES_APP,
): SigTableAsk {
  const code = (params.code ?? '').toUpperCase()
  const {team} = params
  if (code && params.watch) return {to: 'watch', code}
  if (code) return {to: 'join', code, ...(team !== undefined && {team})}
  if (!params.quick) {
    const name = cleanTableName(params.name)
    return {to: 'create', private: true, ...(rules && {rules}), ...(name && {name})}
  }
  return {to: 'quick', side: params.side === 2 ? 2 : 1, ...(gamesApp && {openStart: true})}
}

/** Only the games edition plays by more than one set of rules. */
export function lobbyTableRules(
  settings: unknown,
  gamesApp = IS_GAMES_APP,
): LobbyTableRules | undefined {
  if (!gamesApp || !isRecord(settings)) return undefined
  const {openStart, holes} = settings
  const rules: LobbyTableRules = {
    ...(typeof openStart === 'boolean' && {openStart}),
    ...((holes === 16 || holes === 21) && {holes}),
  }
  return Object.keys(rules).length ? rules : undefined
}

/** The same key keeps the screen, and with it the seat. */
export const tableKey = ({code, quick, at}: TableParams) =>
  [code ?? '', quick ? 'q' : '', at ?? ''].join('|')
