import {useNavigation, useRoute} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {detectFacets} from '@/atproto/rich-text/detect'
import {convertZudiAppUrlIfNeeded, isZudiPostUrl, makeRecordUri} from '@/lib/links/urls'
import {useDraftAgain, useMessageDraft} from '@/state/messages/MessageDrafts'
import type {ScreenNavigation} from '@/state/shell/navigation/params'

/** The parts of a post's page: "profile", its author, "post" and the record's key. */
const partsOf = (url: string) => convertZudiAppUrlIfNeeded(url).split('/').filter(Boolean)

export function postUriOf(url: string): string {
  const [, author = '', , rkey = ''] = partsOf(url)
  return makeRecordUri(author, 'app.zudi.feed.post', rkey)
}

/** Whether a link leads to the post at this AT address, whoever the link calls its author. */
export function leadsTo(url: string, postUri: string): boolean {
  const rkey = isZudiPostUrl(url) && partsOf(url)[3]
  return !!rkey && postUri.endsWith(`/${rkey}`)
}

/** The last link to a post in a text. */
export function findPostLink(text: string): string | undefined {
  // Most texts have none, and each letter asks.
  if (!text.includes('/post/')) return undefined
  let found: string | undefined
  for (const {features} of detectFacets(text)) {
    for (const feature of features) {
      if (feature.$type !== 'app.zudi.richtext.facet#link') continue
      if (isZudiPostUrl(feature.uri)) {
        found = feature.uri
        break
      }
    }
  }
  return found
}

/** The post that the next message quotes: the one that the page was opened with, or one that was linked to. */
export function useMessageEmbed(convoId: string) {
  const {params} = useRoute()
  const navigation = useNavigation<ScreenNavigation>()
  const given = (params as {embed?: string} | undefined)?.embed
  const {draft, keep} = useMessageDraft(convoId)
  const [held, setHeld] = useState<{given?: string; uri?: string}>()
  if (given && given !== held?.given) setHeld({given, uri: given})
  const embedUri = held ? held.uri : draft.embedUri
  useDraftAgain(convoId, now => {
    if (now.embedUri === embedUri) return
    navigation.setParams({embed: ''} as never)
    setHeld({given: '', uri: now.embedUri})
  })

  const setEmbed = (url?: string) => {
    if (!url) {
      navigation.setParams({embed: ''} as never)
      setHeld({given: '', uri: undefined})
      keep({embedUri: undefined})
    } else {
      const uri = url.startsWith('at://') ? url : postUriOf(url)
      setHeld(now => (now?.given ? now : {given: '', uri}))
    }
  }
  const keepEmbed = useEffectEvent((uri: string) => keep({embedUri: uri}))
  useEffect(() => {
    if (embedUri) keepEmbed(embedUri)
  }, [embedUri, convoId])
  return {embedUri, setEmbed}
}

/** Quotes the post whose link is typed. It stays when the link is taken out of the text. */
export function useExtractEmbedFromFacets(text: string, setEmbed: (url: string) => void) {
  const link = findPostLink(text)
  useEffect(() => {
    if (link) setEmbed(link)
  }, [link])
}
