/** From the wish to share until the phone has its sheet up. */
const OPENS_MS = 2000

let open = 0
let sharedAt = 0

/**
 * Whether a sheet of the card processor, the app store or the phone lies over the app. To the phone the app is
 * left then; to whoever pays or shares it is not.
 */
export const isUnderSheet = () => open > 0 || Date.now() - sharedAt < OPENS_MS

export async function whileUnderSheet<T>(use: () => Promise<T>): Promise<T> {
  open++
  try {
    return await use()
  } finally {
    open--
  }
}

/** The phone's share sheet doesn't tell when it closes: who leaves the app in the next moment looks at it. */
export function shareSheetOpens() {
  sharedAt = Date.now()
}
