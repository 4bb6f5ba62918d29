import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type {MessageView} from '@/atproto/lexicon/chat'
import type {EmbedView} from '@/atproto/lexicon/embed'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {WireEmbed} from '@/lib/messages/api/types'
import {readInvite} from '@/lib/messages/invites'
import {getMirvakExtensions} from '@/lib/messages/view'
import {readWaveform} from '@/lib/messages/waveform'
import type {ChatFile} from '@/state/messages/files/chat-files'
import {UploadProgressBar} from '../composer/UploadProgressBar'
import {BubbleShell} from '../message/BubbleShell'
import {useMessageChat} from '../message/context'
import type {BubbleCorners} from '../message/look'
import {VoiceMessage} from '../voice/VoiceMessage'
import {Card} from './Card'
import {DocumentCard} from './DocumentCard'
import {ImageMessage} from './ImageEmbed'
import {InviteCard} from './InviteCard'
import {LocationMessage} from './LocationMessage'
import {MessageItemEmbed} from './MessageItemEmbed'
import {MessageItemLinkEmbed} from './MessageItemLinkEmbed'
import {type Media, mediaOf, placeOf} from './media'
import {VideoMessage} from './VideoMessage'

interface MessageEmbedsProps {
  message: MessageView
  isFromSelf: boolean
  onPhysicalRight: boolean
  /** Nothing of the run stands below it. */
  needsTail: boolean
  isPending: boolean
}

/** What a message carries besides its words. */
export function MessageEmbeds({message, onPhysicalRight, needsTail, ...rest}: MessageEmbedsProps) {
  const own = getMirvakExtensions(message)?.originalEmbed
  if (!own) return message.embed ? <MessageItemEmbed embed={message.embed as EmbedView} /> : null
  if (own.type === 'link') return <MessageItemLinkEmbed embed={own} />
  return (
    <BubbleShell onPhysicalRight={onPhysicalRight} needsTail={needsTail}>
      {corners => (
        <>
          <Carried embed={own} message={message} corners={corners} {...rest} />
          {rest.isPending && <UploadProgressBar messageId={message.id} />}
        </>
      )}
    </BubbleShell>
  )
}

interface CarriedProps {
  embed: WireEmbed
  message: MessageView
  isFromSelf: boolean
  isPending: boolean
  corners: BubbleCorners
}

function Carried({embed, message, isFromSelf, isPending, corners}: CarriedProps) {
  const {convoId} = useMessageChat()
  const look = {corners, isPending}
  const media = mediaOf(embed, isFromSelf && isPending)
  const file = {url: media.url, conversationId: convoId, messageId: message.id}
  switch (embed.type) {
    case 'image':
      return <ImageMessage media={media} file={file} {...look} />
    case 'video':
      return <VideoMessage media={media} file={file} {...look} />
    case 'voice':
      return (
        <Card {...look}>
          <Voice media={media} file={file} />
        </Card>
      )
    case 'document':
      return (
        <Card {...look}>
          <DocumentCard media={media} file={file} isPending={isPending} />
        </Card>
      )
    case 'location': {
      const place = placeOf(embed)
      return place ? (
        <LocationMessage place={place} text={message.text} {...look} />
      ) : (
        <Unknown {...look} />
      )
    }
    default: {
      const invite = readInvite(embed)
      if (!invite) return <Unknown {...look} />
      return (
        <Card {...look}>
          <InviteCard invite={invite} />
        </Card>
      )
    }
  }
}

function Voice({media, file}: {media: Media; file: ChatFile & {messageId: string}}) {
  // One's own note may play while it is stored, and gets its final id then.
  const [id] = useState(file.messageId)
  const {duration = 0, isLocal, waveform} = media
  return <VoiceMessage note={{...file, id, duration, isLocal}} waveform={readWaveform(waveform)} />
}

/** Somebody's app is newer than this one. */
function Unknown(look: {corners: BubbleCorners; isPending: boolean}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Card {...look}>
      <Text style={[a.text_sm, a.py_sm, a.leading_snug, a.flex_shrink, text_contrast_medium]}>
        {t`This can’t be shown in your version of the app.`}
      </Text>
    </Card>
  )
}
