import {useLingui} from '@lingui/react/macro'
import type {StyleProp, ViewStyle} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {ArrowShareRight_Stroke2_Corner2_Rounded as Share} from '@/components/icons/ArrowShareRight'
import {IS_MIRVAK_V1} from '@/env/scope'
import {makeProfileLink} from '@/lib/links/makers'
import {shareUrl} from '@/lib/links/share'
import {toZudiAppUrl} from '@/lib/links/urls'
import {currentProfile} from '@/state/cache/profile-shadow'
import {readableText} from '@/state/composer/sound-notice'
import {openSpineShare} from '@/state/posts/island-bus'
import {NARROW_HITSLOP, PostControlButton, PostControlButtonIcon} from './PostControlButton'

interface Props {
  post: PostView
  big?: boolean
  onShare?: () => void
  onQuote?: () => void
  style?: StyleProp<ViewStyle>
}

/** Leads to all the ways in which the post can be sent. */
export function ShareMenuButton({post, big, onShare, onQuote, style}: Props) {
  const {t} = useLingui()
  const share = () => {
    const author = currentProfile(post.author)
    return shareUrl(toZudiAppUrl(makeProfileLink(author, 'post', new AtUri(post.uri).rkey)))
  }
  return (
    <PostControlButton
      testID="postShareBtn"
      big={big}
      hitSlop={NARROW_HITSLOP}
      style={style}
      accessibilityLabel={t`Share`}
      onPress={() => {
        onShare?.()
        if (IS_MIRVAK_V1)
          openSpineShare({post, richText: readableText(post.record as Post), onQuote})
        else void share()
      }}
    >
      <PostControlButtonIcon icon={Share} />
    </PostControlButton>
  )
}
