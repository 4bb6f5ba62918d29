import {useEffect, useState} from 'react'
import {RichText} from '@/atproto/rich-text/rich-text'
import {useAgent} from '@/state/session'

/** A text with its links, tags and mentions, once it is known whom they mean. */
function useResolved(text: string, isWanted = true): RichText | undefined {
  const agent = useAgent()
  const [resolved, setResolved] = useState<{text: string; richText: RichText}>()

  useEffect(() => {
    if (!isWanted) return
    let wanted = true
    const richText = new RichText({text})
    richText.detectFacets(agent).then(
      () => wanted && setResolved({text, richText}),
      () => {},
    )
    return () => {
      wanted = false
    }
  }, [text, agent, isWanted])

  return resolved?.text === text ? resolved.richText : undefined
}

/** A text with its links, tags and mentions, and whether the mentioned are still being looked up. */
export function useRichText(text: string): [RichText, boolean] {
  const resolved = useResolved(text)
  return [resolved ?? new RichText({text}), !resolved]
}

/** The same for who only shows it: a text that mentions nobody is drawn once. */
export function useShownText(text: string): RichText {
  const found = new RichText({text})
  found.detectFacetsWithoutResolution()
  const isWhole = !found.segments().some(({mention}) => mention)
  const resolved = useResolved(text, !isWhole)
  return isWhole ? found : (resolved ?? new RichText({text}))
}
