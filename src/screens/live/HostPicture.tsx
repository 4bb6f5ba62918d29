import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeOut} from 'react-native-reanimated'
import {Waiting} from '@/components/live/Waiting'
import {StreamView} from '@/platform/stream-view'

interface Props {
  address: string | undefined
  /** One's own camera. */
  isOwn: boolean
  isMirrored?: boolean
  avatar?: string
  /** A picture is on its way. */
  isBusy?: boolean
}

/**
 * The host's moving picture. What was seen last stays until the next picture is drawn, so a tunnel is a
 * picture that stands still, and never a black one.
 */
export function HostPicture({address, isOwn, isMirrored, avatar, isBusy = true}: Props) {
  const [drawn, setDrawn] = useState<string>()
  const shown = [...new Set([drawn, address])].filter(one => one !== undefined)
  return (
    <View style={StyleSheet.absoluteFill}>
      {shown.map(one => (
        <StreamView
          key={one}
          address={one}
          isMuted={isOwn}
          isMirrored={isMirrored}
          onFirstPicture={() => setDrawn(one)}
          style={StyleSheet.absoluteFill}
        />
      ))}
      {!drawn && (
        <Animated.View exiting={FadeOut.duration(180)} style={StyleSheet.absoluteFill}>
          <Waiting busy={isBusy} avatar={avatar} />
        </Animated.View>
      )}
    </View>
  )
}
