/*
 * Builds the public address of a post from its author and record key, and hands it to the system's
 * sharing on a press.
 */
import {useLingui} from '@lingui/react/macro'
import type {StyleProp, ViewStyle} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import {ArrowShareRight_Stroke2_Corner2_Rounded as Share} from '@/components/icons/ArrowShareRight'
import {makeProfileLink} from '@/lib/links/makers'
import {shareUrl} from '@/lib/links/share'
import {toZudiAppUrl} from '@/lib/links/urls'
import {PostControlButton, PostControlButtonIcon} from './PostControlButton'

interface Props {
  post: PostView
  big?: boolean
  onShare?: () => void
  style?: StyleProp<ViewStyle>
}

/** Sends the post's address out of the app. */
export function ShareMenuButton({post, big, onShare, style}: Props) {
  const {t} = useLingui()
  const url = toZudiAppUrl(makeProfileLink(post.author, 'post', new AtUri(post.uri).rkey))
  return (
    <PostControlButton
      testID="postShareBtn"
      big={big}
      style={style}
      accessibilityLabel={t`Share`}
      onPress={() => {
        // Runs before sharing starts, so it tells of the press and not of a completed share.
        onShare?.()
        void shareUrl(url)
      }}
    >
      <PostControlButtonIcon icon={Share} />
    </PostControlButton>
  )
}
