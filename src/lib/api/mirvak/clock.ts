interface Jump {
  ahead: number
  written: number
  heardAt: number
}

/** How much later it is for the backend than on the phone, whose clock can be minutes off. */
let ahead = 0
/** An answer's time that fits no other: the next one that was asked for confirms it, or it was wrong. */
let jump: Jump | undefined

/** An answer is dated in whole seconds, and on its way for a while: less than that is no difference. */
const ROUGHLY_MS = 15_000

const isRoughly = (one: number, other: number) => Math.abs(one - other) <= ROUGHLY_MS

/** Every answer tells when it was written. One that a cache kept, or that the phone slept over, says nothing of now. */
export function hearClock({headers}: Pick<Response, 'headers'>, askedAt: number) {
  const heardAt = Date.now()
  const written = Date.parse(headers.get('date') ?? '')
  const isKept = Number(headers.get('age')) > 0
  if (isKept || Number.isNaN(written) || heardAt - askedAt > ROUGHLY_MS) return
  const told = written - heardAt
  if (isRoughly(told, ahead)) {
    jump = undefined
  } else if (!jump || !isRoughly(told, jump.ahead) || jump.heardAt > heardAt) {
    jump = {ahead: told, written, heardAt}
  } else if (askedAt >= jump.heardAt && written > jump.written) {
    ahead = told
    jump = undefined
  }
}

/** The backend's time when the phone's clock says `time`. Things that are kept for later are kept by it. */
export const backendTime = (time: number) => time + ahead

export const backendNow = () => backendTime(Date.now())

export const backendDate = () => new Date(backendNow()).toISOString()
