const WORDS = /permission|notallowed|not allowed/i

/** Whether the phone may not use the camera or the microphone: each engine says it in its own words. */
export const isForbidden = (error: unknown) =>
  WORDS.test(error instanceof Error ? `${error.name} ${error.message}` : String(error))
