import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {asText} from '@/base/values'
import {ChainLink_Stroke2_Corner0_Rounded as Link} from '@/components/icons/ChainLink'
import {Document_Stroke2_Corner0_Rounded as Document} from '@/components/icons/Document'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {Microphone_Stroke2_Corner0_Rounded as Microphone} from '@/components/icons/Microphone'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import type {IconComponent} from '@/components/icons/template'
import {VideoClip_Stroke2_Corner0_Rounded as Video} from '@/components/icons/VideoClip'
import {readEmbed} from '@/lib/messages/view'

interface Summary {
  icon?: IconComponent
  words: string
  /** A picture, where it lies. */
  picture?: string
}

interface Summed {
  text?: string | null
  embedType?: string | null
  embedData?: unknown
}

/** A message in one line: its words, or what it carries in place of them. */
export function summaryOf(i18n: Pick<I18n, '_'>, {text, embedType, embedData}: Summed): Summary {
  const {data} = readEmbed({type: embedType ?? '', data: embedData})
  const of = (typeof data === 'object' && data ? data : {}) as Record<string, unknown>
  const say = (icon: IconComponent, instead: string, more?: Partial<Summary>): Summary => ({
    icon,
    words: text || instead,
    ...more,
  })
  switch (embedType) {
    case 'image':
      return say(Picture, i18n._(msg`Photo`), {picture: asText(of.url) || undefined})
    case 'video':
      return say(Video, i18n._(msg`Video`))
    case 'voice':
      return say(Microphone, i18n._(msg`Voice message`))
    case 'document':
      return say(Document, asText(of.originalName) || i18n._(msg`Document`))
    case 'location':
      return say(Pin, asText(of.name) || i18n._(msg`Place`))
    case 'link':
      return say(Link, asText(of.title) || i18n._(msg`Link`))
    case 'invite':
      return say(Link, i18n._(msg`Invitation`))
  }
  // Anything else is a post of the network.
  return embedType
    ? say(Link, i18n._(msg({message: 'Post', context: 'What a message carries'})))
    : {words: text || i18n._(msg`Message`)}
}
