import {useReading} from '@/components/kit/reading'
import {SPINE} from '@/components/spine/geometry'
import {resolveTextStyle, useAlf} from '@/components/theme'

const TYPED = {fontSize: SPINE.SENTENCE_SIZE + 1, letterSpacing: SPINE.SENTENCE_TRACKING}

/** What is typed in a field of one line that has round ends, in the user's own font and size. */
export const useCapsuleText = () => resolveTextStyle(TYPED, useAlf().fonts, useReading().rtl)
