/*
 * Draws the picture area of a post's tile: a black ground, then the picture or a crossed-out eye,
 * then a mark in the corner, then whatever children the caller lays on top. mediaOf decides what
 * the post has to show, and the moderation whether it may be seen.
 */
import type {ReactNode, Ref} from 'react'
import {type HostInstance, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {PictureStackIcon} from '@/components/icons/PictureStackIcon'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {isCovered} from '@/components/moderation/ContentHider'
import {atoms as a} from '@/components/theme'
import {mediaOf} from './measures'

interface Props {
  post: PostView
  moderation: ModerationDecision
  /** Takes the view, for a flight that begins there. */
  frame?: Ref<HostInstance>
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A post's first picture or the still of its video, and a mark for what more there is. */
export function Poster({post, moderation, frame, style, children}: Props) {
  const {atEnd} = useReading()
  const media = mediaOf(post)
  // Either rule is enough to cover the picture. The image is then not drawn at all, only the eye,
  // while the mark still appears.
  const isHidden =
    isCovered(moderation.ui('contentMedia')) || isCovered(moderation.ui('contentList'))
  // Undefined for a post without media. A list of pictures must hold at least one.
  const source = media?.type === 'video' ? media.view.thumbnail : media?.view.images[0].thumb
  // One picture gets no mark, three get the stack, and a video gets the play sign.
  const isStack = media?.type === 'images' && media.view.images.length > 1
  return (
    <View ref={frame} style={[a.overflow_hidden, styles.ground, style]}>
      {isHidden ? (
        <View style={[a.flex_1, a.align_center, a.justify_center]}>
          <EyeSlash size="lg" fill="#FFFFFF" />
        </View>
      ) : (
        <FadingImage source={source} style={StyleSheet.absoluteFill} />
      )}
      {(media?.type === 'video' || isStack) && (
        <View style={[styles.mark, atEnd(8)]}>
          {isStack ? (
            <PictureStackIcon size={15} style={styles.ink} />
          ) : (
            <Play width={14} fill="#FFFFFF" />
          )}
        </View>
      )}
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  ground: {backgroundColor: '#000000'},
  mark: {
    position: 'absolute',
    top: 8,
    filter: 'drop-shadow(0px 0.5px 2px rgba(0, 0, 0, 0.3))',
  },
  ink: {color: '#FFFFFF'} as ViewStyle,
})
