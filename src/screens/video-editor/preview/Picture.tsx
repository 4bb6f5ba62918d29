/*
 * Draws the lowest layers of the canvas from the store. The clip at the playhead decides what one
 * box shows, a video view or the stills laid over it, and the tint layers cover the whole canvas
 * above that box. The video view stays mounted whatever the clip is and is hidden by opacity for a
 * picture. A still covers a film until the view reports a first frame of that film from that
 * player. The failure notice stands apart, so that the parent can lay it above its tap surface.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {VideoFailure} from '@/components/videos/player/VideoFailure'
import {clipsOf, isPicture} from '@/lib/video-editor/composition'
import {S, TYPE} from '@/lib/video-editor/constants'
import {getMediaClipAtTime} from '@/lib/video-editor/picture-clip'
import {inOrder} from '@/lib/video-editor/timeline-rules'
import type {VideoPlayer} from '@/platform/video-player'
import {useVideoStatus} from '@/platform/video-players'
import {VideoView} from '@/platform/video-view'
import {useEditorStore} from '@/state/video-editor/store'
import {firstThumbnail} from '../timeline/thumbnails'
import type {Canvas} from './Movable'
import {AdjustOverlay, FilterOverlay} from './overlays'

/** The film or picture at the playhead, turned, mirrored and tinted as the clip says. */
export function Picture({canvas, player}: {canvas: Canvas; player: VideoPlayer | undefined}) {
  const {t} = useLingui()
  /** The film whose pictures have come, and the player that draws them. */
  const [drawn, setDrawn] = useState<{uri?: string; player?: VideoPlayer}>()
  const clip = useEditorStore(state =>
    getMediaClipAtTime(clipsOf(state.composition.tracks, 'video'), state.currentTimeMs),
  )
  const next = useEditorStore(state =>
    inOrder(clipsOf(state.composition.tracks, 'video'))
      .filter(isPicture)
      .find(({startMs}) => clip && startMs > clip.startMs),
  )
  // The hooks stand above this return, because React needs the same ones on each render, with a
  // clip or without.
  if (!clip) return null
  // Clearing what was drawn happens while rendering: React renders again at once, and the check on
  // it prevents a loop. Were it kept, a film that comes back after a picture would count as drawn,
  // and its still would be hidden too early.
  const isFilm = clip.type === 'video'
  // The player lets go of its film for a picture.
  if (!isFilm && drawn) setDrawn(undefined)
  // The last entry of the transform list acts first: the box is turned, then mirrored along the
  // canvas's own axes.
  const {rotation = 0, mirrorX, mirrorY} = clip
  const isLying = rotation % 180 !== 0
  // A box turned by 90 or 270 degrees swaps its sides, so that it fills the canvas once turned
  // about its middle. On a canvas of 180 by 320 it is 320 by 180, at left -70 and top 70.
  const box = isLying ? {width: canvas.height, height: canvas.width} : canvas
  // Until a film is there, its first picture stands for it.
  const isStill = drawn?.uri !== clip.uri || drawn.player !== player
  // That of the next clip is loaded by the time that it comes.
  const stills = [clip, ...(next ? [next] : [])].map(each => ({
    id: each.id,
    source: each.type === 'image' ? each.uri : firstThumbnail(each),
    isSeen: each === clip && isStill,
  }))
  // Keyed by clip id, the hidden still of the next clip remains the same mounted image when its
  // turn comes.
  return (
    <>
      <View
        style={[
          a.absolute,
          box,
          {left: (canvas.width - box.width) / 2, top: (canvas.height - box.height) / 2},
          {
            transform: [
              {scaleX: mirrorX ? -1 : 1},
              {scaleY: mirrorY ? -1 : 1},
              {rotate: `${rotation}deg`},
            ],
          },
        ]}
      >
        <VideoView
          player={player}
          onFirstFrameRender={() => setDrawn({uri: player?.uri, player})}
          style={[StyleSheet.absoluteFill, !isFilm && {opacity: 0}]}
        />
        {stills.map(({id, source, isSeen}) => (
          <Image
            key={id}
            source={source}
            contentFit="contain"
            accessibilityIgnoresInvertColors
            style={[StyleSheet.absoluteFill, !isSeen && {opacity: 0}]}
          />
        ))}
      </View>
      <AdjustOverlay
        brightness={clip.brightness}
        contrast={clip.contrast}
        saturation={clip.saturation}
      />
      <FilterOverlay filter={clip.filter} intensity={clip.filterIntensity} />
      {isFilm && clip.isReversed && (
        <Text
          style={[TYPE.toolLabel, styles.note]}
        >{t`Plays backwards in the finished video`}</Text>
      )}
    </>
  )
}

/** Lies over what is pressed. */
export function PictureFailure({player}: {player: VideoPlayer | undefined}) {
  const hasFailed = useVideoStatus(player) === 'error'
  // Trying again hands the player the uri it already holds; the composition and the playhead stay
  // untouched.
  return hasFailed && <VideoFailure onRetry={() => player?.replace(player.uri)} />
}

const styles = StyleSheet.create({
  note: {
    position: 'absolute',
    top: S.sm,
    alignSelf: 'center',
    color: '#FFFFFF',
    backgroundColor: 'rgba(0,0,0,0.55)',
    borderRadius: 10,
    overflow: 'hidden',
    paddingHorizontal: S.sm,
    paddingVertical: S.xs,
  },
})
