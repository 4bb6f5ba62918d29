/*
 * Reports a story to the app's backend by its id and one of five reasons.
 */
import {getMirvakApiClient} from '@/lib/api/mirvak/client'

export type StoryFault = 'spam' | 'nudity' | 'harassment' | 'violence' | 'other'

export const reportStory = (id: string, reason: StoryFault, client = getMirvakApiClient()) =>
  client.post('/api/v1/reports', {targetType: 'story', targetId: id, reason})
