import {aggregateUserInterests, createZudiTopicsHeader} from '@/lib/feeds/api/topics'
import {getContentLanguages} from '@/state/preferences/languages'

/** Lets the network suggest what fits the reader. */
export const interestHeaders = (
  preferences: Parameters<typeof aggregateUserInterests>[0],
  languages = getContentLanguages(),
) => ({
  ...createZudiTopicsHeader(aggregateUserInterests(preferences)),
  'Accept-Language': languages.join(','),
})
