import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import type {ImagesView} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useReading} from '@/components/kit/reading'
import {FadingImage} from '@/components/media/FadingImage'
import {Pager, usePagerDrag} from '@/components/Pager/Pager'
import {atoms as a} from '@/components/theme'
import type {ImageItemEntry} from '@/state/videos/items'
import {useViewTracking} from '@/state/videos/useViewTracking'
import {toggleVideoStripImmersive} from '@/state/videos/video-strip/strip'
import {ClipCover, ClipFrame} from './ClipFrame'
import {aboveComments} from './fit'
import {AskAboutClip} from './pieces'
import {coverOf, useFeedPlace} from './watch-state'

interface Props {
  item: ImageItemEntry
  post: PostView
  images: ImagesView
  active: boolean
  adjacent: boolean
  moderation: ModerationDecision
  feedContext?: string
  reqId?: string
  height: number
}

/** A page with pictures, side by side. */
export function ImageItem({item, post, images, active, adjacent, height, ...served}: Props) {
  const {moderation, feedContext, reqId} = served
  const place = useFeedPlace()
  const {width, top, miniVideoHeight, commentsProgress} = place
  const {row} = useReading()
  const drag = usePagerDrag()
  const [shown, setShown] = useState(0)
  const cover = coverOf(item)
  const [isRevealed, setRevealed] = useState(false)
  const isHidden = cover !== undefined && !isRevealed
  useViewTracking(active, {post, feedContext, reqId, feedDescriptor: place.feedDescriptor})
  const page = {x: 0, y: 0, width, height}
  const room = {top, height: miniVideoHeight - top}
  const moved = useAnimatedStyle(() => {
    const {translateY, scale} = aboveComments(page, page, room, commentsProgress.get())
    return {transform: [{translateY}, {scale}]}
  })
  const pictures = (
    <Pager {...drag} readsAll onPageSelected={setShown}>
      {images.images.map(image => (
        <Pressable
          key={image.thumb}
          role="img"
          accessibilityLabel={image.alt}
          onPress={toggleVideoStripImmersive}
          style={a.flex_1}
        >
          <FadingImage source={image.thumb} fit="contain" style={StyleSheet.absoluteFill} />
          <FadingImage source={image.fullsize} fit="contain" style={StyleSheet.absoluteFill} />
        </Pressable>
      ))}
    </Pager>
  )
  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      <Animated.View style={[StyleSheet.absoluteFill, moved]}>
        {!isHidden && pictures}
      </Animated.View>
      {cover && <ClipCover cover={cover} isRevealed={isRevealed} onReveal={setRevealed} />}
      {images.images.length > 1 && !isHidden && (
        <View style={[row, styles.dots, {top: top + 8}]}>
          {images.images.map(({thumb}, index) => (
            <View key={thumb} style={[styles.dot, index === shown && styles.here]} />
          ))}
        </View>
      )}
      <ClipFrame
        post={post}
        moderation={moderation}
        isHidden={isHidden}
        feedContext={feedContext}
        reqId={reqId}
        nearby={active || adjacent}
        sounds={false}
        onPressComments={() => place.openComments(item)}
      />
      <AskAboutClip target={place.askTarget} post={post} active={active} kind="image" />
    </View>
  )
}

const styles = StyleSheet.create({
  dots: {
    position: 'absolute',
    left: 0,
    right: 0,
    justifyContent: 'center',
    gap: 5,
    pointerEvents: 'none',
  },
  dot: {width: 6, height: 6, borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.45)'},
  here: {backgroundColor: '#FFFFFF'},
})
