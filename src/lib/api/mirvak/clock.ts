/** How much later it is for the backend than on the phone, whose clock can be minutes off. */
let ahead = 0

/** An answer is dated in whole seconds, and on its way for a while: less than that is no difference. */
const ROUGHLY_MS = 15_000

/** Every answer tells when it was written, and for how long a cache has kept it since. */
export function hearClock({headers}: Pick<Response, 'headers'>) {
  const written = Date.parse(headers.get('date') ?? '')
  const keptMs = Number(headers.get('age') ?? 0) * 1000
  const heard = written + keptMs - Date.now()
  if (Math.abs(heard - ahead) > ROUGHLY_MS) ahead = heard
}

/** What the backend's clock said when the phone's said `time`. */
export const backendTime = (time: number) => time + ahead

export const backendNow = () => backendTime(Date.now())
