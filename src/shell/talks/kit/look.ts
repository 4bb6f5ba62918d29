/** What marks a talk, in its room and over the app. */
export const SPACE = {
  accent: '#8B5CF6',
  /** Words and marks on it. */
  ink: '#FFFFFF',
  /** The mini player's height. */
  PLAYER: 56,
} as const
