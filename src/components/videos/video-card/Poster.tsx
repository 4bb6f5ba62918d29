/*
 * Draws the picture that stands for a post, with a mark in the corner for a video or a stack of
 * pictures. Moderation comes first: a hidden post gets a crossed eye on black, and its picture is
 * neither drawn nor loaded ahead. The layers lie in the order picture, children, mark, so a video
 * passed as a child covers the still but not the mark.
 */
import {Image} from 'expo-image'
import {type ReactNode, type Ref, useEffect} from 'react'
import {type HostInstance, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {PictureStackIcon} from '@/components/icons/PictureStackIcon'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {atoms as a, useTheme} from '@/components/theme'
import {mediaOf} from '@/lib/records/post'
import {posterOf} from './measures'
import {isHiddenCard} from './open-card'

interface Props {
  post: PostView
  moderation: ModerationDecision
  /** Takes the view, for a flight that begins there. */
  frame?: Ref<HostInstance>
  /** Its picture is loaded before the card can be seen. */
  prefetch?: boolean
  style?: StyleProp<ViewStyle>
  /** Lies over the picture, under the mark. */
  children?: ReactNode
}

/** A post's first picture or the still of its video, and a mark for what more there is. */
export function Poster({post, moderation, frame, prefetch = false, style, children}: Props) {
  const {atEnd} = useReading()
  const {bg_contrast_50} = useTheme().atoms
  const media = mediaOf(post)
  const isHidden = isHiddenCard(moderation)
  const source = posterOf(post)
  // One picture gets no mark, two or more get the stack.
  const isStack = media?.type === 'images' && media.view.images.length > 1
  // Undefined for a hidden post, so that its picture isn't fetched before anyone has chosen to see
  // it.
  const ahead = prefetch && !isHidden ? source : undefined
  // Runs again only when the address changes. A failure is swallowed, as this is just a head
  // start: FadingImage asks for the same picture itself.
  useEffect(() => {
    if (ahead) void Image.prefetch(ahead).catch(() => {})
  }, [ahead])
  // With collapsable off, Android keeps this view in its native tree. Flattened away, it couldn't
  // be measured through frame.
  return (
    <View
      ref={frame}
      collapsable={false}
      style={[a.overflow_hidden, isHidden ? styles.hidden : bg_contrast_50, style]}
    >
      {isHidden ? (
        <View style={[a.flex_1, a.align_center, a.justify_center]}>
          <EyeSlash size="lg" fill="#FFFFFF" />
        </View>
      ) : (
        <FadingImage source={source} style={StyleSheet.absoluteFill} />
      )}
      {children}
      {(media?.type === 'video' || isStack) && (
        <View style={[styles.mark, atEnd(8)]}>
          {isStack ? (
            <PictureStackIcon size={15} style={styles.ink} />
          ) : (
            <Play width={14} fill="#FFFFFF" />
          )}
        </View>
      )}
    </View>
  )
}

/**
 * The hidden ground is black in both themes, as the eye on it is white. The mark takes no touches,
 * so a press on it still goes to the card.
 */
const styles = StyleSheet.create({
  hidden: {backgroundColor: '#000000'},
  mark: {
    position: 'absolute',
    top: 8,
    filter: 'drop-shadow(0px 0.5px 2px rgba(0, 0, 0, 0.3))',
    pointerEvents: 'none',
  },
  ink: {color: '#FFFFFF'} as ViewStyle,
})
