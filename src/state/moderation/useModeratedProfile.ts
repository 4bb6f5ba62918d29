import {moderateProfile} from '@/atproto/moderation/decide'

/** Judges an account once, and not at each drawing: what asks the judgement something may as well have changed it. */
export const useModeratedProfile = (...asked: Parameters<typeof moderateProfile>) =>
  moderateProfile(...asked)
