import type {EditorClip, EditorComposition, EditorTrack} from '@/lib/video-editor/composition'

/** What the renderer reads of a clip of each type; addresses and titles stay on the phone. */
function fieldsOf(clip: EditorClip) {
  switch (clip.type) {
    case 'video':
    case 'image':
      return {
        ...(clip.type === 'video' && {
          speed: clip.speed,
          volume: clip.volume,
          isReversed: clip.isReversed,
        }),
        filter: clip.filter,
        filterIntensity: clip.filterIntensity,
        transition: clip.transition,
        transitionDurationMs: clip.transitionDurationMs,
        clipRotation: clip.rotation,
        mirrorX: clip.mirrorX,
        mirrorY: clip.mirrorY,
        brightness: clip.brightness,
        contrast: clip.contrast,
        saturation: clip.saturation,
      }
    case 'audio':
      return {volume: clip.volume, fadeIn: clip.fadeIn, fadeOut: clip.fadeOut}
    case 'text':
      return {text: clip.text, textStyle: clip.style}
    case 'sticker':
      return {
        emoji: clip.emoji,
        positionX: clip.positionX,
        positionY: clip.positionY,
        scale: clip.scale,
        rotation: clip.rotation,
      }
  }
}

function serializeClip(clip: EditorClip) {
  const {id, type, startMs, durationMs, trimStartMs, trimEndMs} = clip
  return {id, type, startMs, durationMs, trimStartMs, trimEndMs, ...fieldsOf(clip)}
}

const serializeTrack = ({id, type, clips}: EditorTrack) => ({
  id,
  type,
  clips: clips.map(serializeClip),
})

/** A composition as the renderer takes it. What a clip doesn't have is left out when it is sent. */
export const buildCompositionJSON = ({composition}: {composition: EditorComposition}) => ({
  width: composition.width,
  height: composition.height,
  fps: composition.fps,
  tracks: composition.tracks.map(serializeTrack),
})
