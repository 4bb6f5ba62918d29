import type {StyleProp, ViewStyle} from 'react-native'
import {RTCView} from 'react-native-webrtc'

export interface StreamViewProps {
  /** From `addressOf`. */
  address?: string
  /** As in a mirror: one's own face. */
  isMirrored?: boolean
  /** All of the picture, where it is not to fill the view. */
  isWhole?: boolean
  /** Above other pictures of this kind. */
  isAbove?: boolean
  /** One's own sound is not heard. */
  isMuted?: boolean
  onFirstPicture?: () => void
  style?: StyleProp<ViewStyle>
}

/** The moving picture of a stream, with its sound. */
export const StreamView = ({
  address,
  isMirrored = false,
  isWhole = false,
  isAbove = false,
  onFirstPicture,
  style,
}: StreamViewProps) => (
  <RTCView
    streamURL={address}
    mirror={isMirrored}
    objectFit={isWhole ? 'contain' : 'cover'}
    zOrder={isAbove ? 1 : 0}
    // It is told once the first frame is there.
    onDimensionsChange={onFirstPicture}
    style={style}
  />
)
