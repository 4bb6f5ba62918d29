import type {ComponentProps} from 'react'
import {View} from 'react-native'
import {VIDEO_STRIP_ROW} from '@/components/spine/strip-sheet'
import {atoms as a} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useSession} from '@/state/session'
import {videoStripBar} from '@/state/videos/strip-bar'
import {VideoFeedContent} from './VideoFeedContent'

/** The feed on a whole screen, above its own bar. Who has no tabs to go back to has no bar. */
export function FullFeed(props: Omit<ComponentProps<typeof VideoFeedContent>, 'mirrorToSpine'>) {
  const {bottom} = useSafeAreaInsets()
  const {hasSession} = useSession()
  const hasBar = IS_MIRVAK_V1 && hasSession
  return (
    <View style={a.flex_1}>
      <VideoFeedContent {...props} mirrorToSpine={hasBar} />
      <View style={{height: bottom + (hasBar ? VIDEO_STRIP_ROW : 0)}}>
        {hasBar && videoStripBar()}
      </View>
    </View>
  )
}
