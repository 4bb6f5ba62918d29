import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {RichText} from '@/atproto/rich-text/rich-text'
import * as Dialog from '@/components/Dialog'
import {ScrollBody} from '@/components/scroll-body/ScrollBody'
import {atoms as a} from '@/components/theme'
import {AddToPlaylist} from '@/components/videos/playlists/AddToPlaylist'
import {WatchOptions} from './WatchOptions'

interface Props {
  post: PostView
  richText: RichText
}

/** What can be done with a post that is looked at, beside its own controls. */
export function WatchOptionsDialog({control, ...rest}: Props & {control: Dialog.DialogControl}) {
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <WatchOptionsDialogInner {...rest} />
    </Dialog.Outer>
  )
}

interface InnerProps extends Props {
  /** Another sheet shows it. */
  embedded?: boolean
  /** One of the ways to share a post is to quote it. */
  onQuote?: () => void
}

export function WatchOptionsDialogInner({embedded = false, ...rest}: InnerProps) {
  const {t} = useLingui()
  const [isChoosing, setChoosing] = useState(false)
  const content = isChoosing ? (
    <AddToPlaylist postUri={rest.post.uri} />
  ) : (
    <WatchOptions {...rest} onAddToPlaylist={() => setChoosing(true)} />
  )
  if (embedded) return <EmbeddedScroll>{content}</EmbeddedScroll>
  return <Dialog.ScrollableInner label={t`Share post`}>{content}</Dialog.ScrollableInner>
}

const EmbeddedScroll = ({children}: {children: ReactNode}) => (
  <ScrollBody bounces={false} overScrollMode="never" style={{flexGrow: 0, flexShrink: 1}}>
    <View style={[a.px_xl, {paddingTop: 4, paddingBottom: 16}]}>{children}</View>
  </ScrollBody>
)
