/** How much later it is for the backend than on the phone, whose clock can be minutes off. */
let ahead = 0
/** When the last answer was written that told of it. */
let lastWritten = 0

/** An answer is dated in whole seconds, and on its way for a while: less than that is no difference. */
const ROUGHLY_MS = 15_000

/** Every answer tells when it was written. One that a cache kept, or that the phone slept over, says nothing of now. */
export function hearClock({headers}: Pick<Response, 'headers'>, askedAt: number) {
  const now = Date.now()
  const written = Date.parse(headers.get('date') ?? '')
  const isKept = Number(headers.get('age')) > 0 || !(written >= lastWritten)
  if (isKept || now - askedAt > ROUGHLY_MS) return
  lastWritten = written
  if (Math.abs(written - now - ahead) > ROUGHLY_MS) ahead = written - now
}

/** What the backend's clock says when the phone's says `time`. What is kept for later is kept by the backend's. */
export const backendTime = (time: number) => time + ahead

export const backendNow = () => backendTime(Date.now())

export const backendDate = () => new Date(backendNow()).toISOString()
