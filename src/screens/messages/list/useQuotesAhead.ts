import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import type {ConvoItem} from '@/lib/messages/items'
import {postOf, readLink} from '@/lib/messages/link-data'
import {getMirvakExtensions} from '@/lib/messages/view'
import {fetchResolveLinkQuery} from '@/state/queries/resolve-link'
import {useAgent} from '@/state/session'

const quoteIn = (item: ConvoItem): string[] => {
  const embed = item.type === 'message' && getMirvakExtensions(item.message)?.originalEmbed
  const link = embed && readLink(embed)
  const post = link && postOf(link.url)
  return post ? [post] : []
}

/**
 * Loads the posts that messages quote before their rows are drawn, so that each row has its final height
 * from the start. Tells whether those of the first messages are there.
 */
export function useQuotesAhead(items: ConvoItem[]): boolean {
  const queryClient = useQueryClient()
  const agent = useAgent()
  const [isReady, setReady] = useState(false)
  const hasRows = items.length > 0
  const posts = items.flatMap(quoteIn).join(' ')
  // Most quote none: then the list is drawn but once.
  if (hasRows && !posts && !isReady) setReady(true)
  useEffect(() => {
    if (!posts) return
    const loaded = posts.split(' ').map(uri => fetchResolveLinkQuery(queryClient, agent, uri))
    void Promise.allSettled(loaded).then(() => setReady(true))
  }, [posts, queryClient, agent])
  return isReady
}
