import {useEffect, useState} from 'react'
import {RichText} from '@/atproto/rich-text/rich-text'
import {useAgent} from '@/state/session'

/** A text with its links, tags and mentions, and whether the mentioned are still being looked up. */
export function useRichText(text: string): [RichText, boolean] {
  const agent = useAgent()
  const [resolved, setResolved] = useState<{text: string; richText: RichText}>()

  useEffect(() => {
    let wanted = true
    const richText = new RichText({text})
    richText.detectFacets(agent).then(
      () => wanted && setResolved({text, richText}),
      () => {},
    )
    return () => {
      wanted = false
    }
  }, [text, agent])

  const current = resolved?.text === text ? resolved.richText : undefined
  return [current ?? new RichText({text}), !current]
}
