import {Share} from 'react-native'

export interface ShareContent {
  title?: string
  message?: string
  url?: string
}

/** Opens the system's share sheet and tells whether something was shared. */
export async function openShareSheet({title, message, url}: ShareContent): Promise<boolean> {
  // Android's sheet knows no address of its own: it goes with the text.
  const text = [message, url].filter(part => part && !(part === url && message?.includes(url)))
  const answer = await Share.share({title, message: text.join('\n')}, {dialogTitle: title})
  return answer.action === Share.sharedAction
}
