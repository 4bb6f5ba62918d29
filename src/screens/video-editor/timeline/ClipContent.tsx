/*
 * Fills a block of the timeline according to the type of its clip: a row of thumbnails for a
 * video, one picture for an image, bars and a title for a sound, and a single line for a text or
 * sticker. Pictures and bars are laid over the whole block and so take their size from it, while
 * the labels are placed on top. Nothing here changes the clip.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {Path} from 'react-native-svg'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {
  EditorAudioClip,
  EditorClip,
  EditorImageClip,
  EditorVideoClip,
} from '@/lib/video-editor/composition'
import {MusicIcon} from '../frame/icons'
import {useSoundTitle} from './clip-name'
import {barCount, formatClipDuration, generateSyntheticWaveform, thumbnailCount} from './measures'
import {useThumbnails} from './thumbnails'

/** What a block of the timeline shows of its clip. */
export function ClipContent({clip}: {clip: EditorClip}) {
  switch (clip.type) {
    case 'video':
      return <VideoClipContent clip={clip} />
    case 'image':
      return <ImageClipContent clip={clip} />
    case 'audio':
      return <AudioClipContent clip={clip} />
    case 'text':
      return <Words>{clip.text}</Words>
    case 'sticker':
      return <Words>{clip.emoji}</Words>
    default:
      return null
  }
}

const Words = ({children}: {children: string}) => (
  <Text emoji numberOfLines={1} style={styles.words}>
    {children}
  </Text>
)

const Picture = ({source}: {source: string}) => (
  <Image
    source={source}
    contentFit="cover"
    accessibilityIgnoresInvertColors
    style={StyleSheet.absoluteFill}
  />
)

/**
 * Font scaling is off, so the label keeps its line of 14 whatever text size the system is set to.
 */
function Length({ms}: {ms: number}) {
  const {i18n} = useLingui()
  return (
    <View style={styles.length}>
      <Text allowFontScaling={false} style={styles.lengthText}>
        {formatClipDuration(ms, i18n)}
      </Text>
    </View>
  )
}

function VideoClipContent({clip}: {clip: EditorVideoClip}) {
  const drawn = useThumbnails(clip)
  // toReversed gives a copy, so the list from useThumbnails keeps its order. A reversed clip shows
  // its last picture first.
  const pictures = clip.isReversed ? drawn.toReversed() : drawn
  // While there are no pictures the length is 0, and the row gets thumbnailCount empty cells
  // instead. After that the pictures decide: 4 of them make 4 cells, each a quarter of the block.
  const cells = pictures.length || thumbnailCount(clip.durationMs)
  return (
    <>
      <View style={[StyleSheet.absoluteFill, a.flex_row]}>
        {Array.from({length: cells}, (_, index) => (
          <View key={index} style={styles.cell}>
            {pictures[index] && <Picture source={pictures[index]} />}
          </View>
        ))}
      </View>
      <Length ms={clip.durationMs} />
    </>
  )
}

const ImageClipContent = ({clip}: {clip: EditorImageClip}) => (
  <>
    <Picture source={clip.uri} />
    <Length ms={clip.durationMs} />
  </>
)

function AudioClipContent({clip}: {clip: EditorAudioClip}) {
  const title = useSoundTitle(clip.title)
  // Made once, when the block mounts. If the clip's length changes later, the same bars are
  // stretched or squeezed to the new width and don't take on another shape.
  const [bars] = useState(() => generateSyntheticWaveform(barCount(clip.durationMs)))
  // Each bar is an upright line in the middle of a box one unit wide, reaching equally far above
  // and below y = 1. At index 2 a height of 0.4 gives M2.5 0.6V1.4. The viewBox is as wide as the
  // number of bars and 2 high, so heights up to 1 fit.
  const path = bars.map((height, index) => `M${index + 0.5} ${1 - height}V${1 + height}`).join('')
  return (
    <>
      <Svg
        width="100%"
        height="100%"
        viewBox={`0 0 ${bars.length} 2`}
        preserveAspectRatio="none"
        style={StyleSheet.absoluteFill}
      >
        <Path d={path} stroke="rgba(255,255,255,0.35)" strokeWidth={0.55} />
      </Svg>
      <View style={styles.title}>
        <MusicIcon size={10} fill="#FFFFFF" />
        <Text numberOfLines={1} style={styles.titleText}>
          {title}
        </Text>
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  cell: {...a.flex_1, ...a.overflow_hidden},
  words: {color: '#FFFFFF', fontSize: 11, fontWeight: '500', paddingHorizontal: 8, lineHeight: 28},
  length: {
    position: 'absolute',
    left: 4,
    bottom: 4,
    borderRadius: 4,
    paddingHorizontal: 4,
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
  lengthText: {color: '#FFFFFF', fontSize: 11, fontWeight: '500', lineHeight: 14, ...a.tabular},
  title: {
    position: 'absolute',
    left: 4,
    top: 6,
    bottom: 6,
    maxWidth: '96%',
    gap: 4,
    ...a.flex_row,
    ...a.align_center,
    paddingHorizontal: 5,
    borderRadius: 5,
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
  titleText: {color: '#FFFFFF', fontSize: 11, fontWeight: '500', flexShrink: 1, lineHeight: 14},
})
