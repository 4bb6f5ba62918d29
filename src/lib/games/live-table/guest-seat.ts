/** How long an offered place waits for its guest. */
export const KNOCK_MS = 30_000
/** Whoever was asked may have no table yet, or no line: they are asked again until they answer. */
export const KNOCK_AGAIN_MS = 3000

/** The one place of a table that a guest can have. */
export type GuestSeat =
  | {state: 'free'}
  | {state: 'knocking'; did: string; id: string; until: number}
  | {state: 'held'; did: string}

export const FREE: GuestSeat = {state: 'free'}

/** Another offer takes the place of one that waits; whoever sits keeps their place. */
export function offerSeat(
  seat: GuestSeat,
  {did, id, now, canGive}: {did: string; id: string; now: number; canGive: boolean},
): GuestSeat {
  if (!canGive || seat.state === 'held') return seat
  return {state: 'knocking', did, id, until: now + KNOCK_MS}
}

/** Only the one who was asked can sit down, and only in time. */
export function takeSeat(
  seat: GuestSeat,
  {did, id, now}: {did: string; id: string; now: number},
): GuestSeat {
  if (seat.state !== 'knocking') return seat
  if (now >= seat.until) return FREE
  return seat.did === did && seat.id === id ? {state: 'held', did} : seat
}

export const lapseSeat = (seat: GuestSeat, now: number): GuestSeat =>
  seat.state === 'knocking' && now >= seat.until ? FREE : seat

export const leaveSeat = (seat: GuestSeat, did: string): GuestSeat =>
  seat.state !== 'free' && seat.did === did ? FREE : seat
