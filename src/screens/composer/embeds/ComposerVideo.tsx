/*
 * Shows a post's film as one tile: blurred under a progress ring while it is being worked on,
 * clear once it is done or stuck. The tile takes its shape from the asset, and its picture from a
 * thumbnail query or, for a GIF, from the file itself. Nothing is kept here: removal and the edits
 * from the captions dialog go out through `dispatch`, and the new `video` comes back as a prop.
 */
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {Image} from 'expo-image'
import type {Dispatch} from 'react'
import {View} from 'react-native'
import {Play_Filled_Corner2_Rounded as Play} from '@/components/icons/Play'
import {atoms as a, useTheme} from '@/components/theme'
import {isStuck} from '@/state/composer/readiness'
import type {PostAction} from '@/state/composer/state'
import type {VideoAction, VideoAsset, VideoState} from '@/state/video-editor/video-upload/state'
import {videoThumbnail} from '@/state/video-editor/video-upload/thumbnail'
import {Ring} from '../CharProgress'
import {SubtitleDialogBtn} from '../captions/SubtitleDialog'
import {ExternalEmbedRemoveBtn} from './RemoveButton'

/** An upright film is shown as a square, a very wide one three times as wide as it is high. */
function tileShape({width, height}: {width: number; height: number}) {
  // 1080 by 1920 gives 0.56 and is raised to 1; 1920 by 1080 gives 1.78 and stays; 4000 by 1000
  // gives 4 and is cut to 3.
  const shape = width / height
  // Sizes of 0 would give NaN, Infinity or 0, none of which says anything about the film, so those
  // cases get 16 to 9.
  return Number.isFinite(shape) && shape > 0 ? Math.min(Math.max(shape, 1), 3) : 16 / 9
}

/**
 * An unknown type counts as an ordinary film and takes the way through the thumbnail.
 */
const isMovingPicture = (mimeType?: string) => mimeType === 'image/gif'

interface BackdropProps {
  uri: string
  mimeType?: string
  blurRadius?: number
}

/** The first picture of a film on this phone. A moving picture shows itself. */
export function VideoTranscodeBackdrop({uri, mimeType, blurRadius = 0}: BackdropProps) {
  const isPicture = isMovingPicture(mimeType)
  // A hook can not be skipped, so the query is set up for a GIF too, and `enabled` keeps it from
  // running.
  const {data} = useQuery({...videoThumbnail(uri), enabled: !isPicture})
  // Without a path, while the thumbnail is on its way or when there is none, no image is drawn and
  // the ground of the tile shows.
  const path = isPicture ? uri : data?.path
  return (
    path && (
      <Image
        accessible={false}
        source={{uri: path}}
        blurRadius={blurRadius}
        contentFit="cover"
        transition={200}
        style={[a.absolute, a.inset_0]}
      />
    )
  )
}

interface ProgressProps {
  asset: VideoAsset
  /** From 0 to 1. */
  progress: number
  /**
   * Takes the film off the post; the remove button in the tile calls it.
   */
  clear: () => void
}

/** A film that is being made ready. */
export function VideoTranscodeProgress({asset, progress, clear}: ProgressProps) {
  const {atoms} = useTheme()
  const {color} = atoms.text
  return (
    <Tile asset={asset} blurRadius={15} clear={clear}>
      {/* On a ground of its own: the film may be as dark as the ring. */}
      <View style={[a.rounded_full, atoms.bg, {padding: 6}]}>
        <Ring size={48} share={Math.min(progress, 1)} isPie border={color} fill={color} />
      </View>
    </Tile>
  )
}

interface TileProps {
  asset: VideoAsset
  blurRadius?: number
  clear: () => void
  children: React.ReactNode
}

/**
 * The order of the children is the order of the layers: the backdrop fills the tile from behind,
 * the ring or play mark lies centred over it, and the remove button comes last. It is there in
 * both states, so a film can be taken away while it is still being prepared.
 */
function Tile({asset, blurRadius, clear, children}: TileProps) {
  const {atoms} = useTheme()
  return (
    <View
      testID="composerVideo"
      style={[
        a.w_full,
        a.rounded_md,
        a.overflow_hidden,
        a.align_center,
        a.justify_center,
        atoms.bg_contrast_50,
        {aspectRatio: tileShape(asset)},
      ]}
    >
      <VideoTranscodeBackdrop uri={asset.uri} mimeType={asset.mimeType} blurRadius={blurRadius} />
      {children}
      <ExternalEmbedRemoveBtn onRemove={clear} />
    </View>
  )
}

interface Props {
  video: VideoState
  dispatch: Dispatch<PostAction>
}

/** The post's film, from the moment it was picked. */
export function ComposerVideo({video, dispatch}: Props) {
  const {t} = useLingui()
  const {asset, status, progress, altText, captions} = video
  // Stands after the hook, so that the hooks run in the same order with and without an asset.
  // Without one there is no captions button either.
  if (!asset) return null
  const clear = () => dispatch({type: 'embed_remove_video'})
  // Added to each step from the dialog, so that an edit carries the signal of the very upload it
  // was made for.
  const {signal} = video.abortController
  // A GIF moves by itself in the tile, so it gets neither the play mark nor the dark disc behind
  // it. The empty view remains, as it carries the spoken description.
  const isPicture = isMovingPicture(asset.mimeType)
  return (
    <View style={a.mt_lg}>
      {status === 'done' || isStuck(video) ? (
        <Tile asset={asset} clear={clear}>
          <View
            accessible
            accessibilityRole="image"
            accessibilityLabel={altText || t`The video of your post`}
            style={[
              a.align_center,
              a.justify_center,
              a.rounded_full,
              {width: 56, height: 56},
              !isPicture && {backgroundColor: 'rgba(0,0,0,0.55)'},
            ]}
          >
            {!isPicture && <Play width={24} fill="#FFFFFF" />}
          </View>
        </Tile>
      ) : (
        <VideoTranscodeProgress asset={asset} progress={progress} clear={clear} />
      )}
      <SubtitleDialogBtn
        altText={altText}
        captions={captions}
        change={step =>
          dispatch({type: 'embed_update_video', videoAction: {...step, signal} as VideoAction})
        }
      />
    </View>
  )
}
