import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {VIDEO_STRIP_ROW} from '@/components/spine/strip-sheet'
import {ThemeProvider} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {SeekLine} from '@/screens/videos/VideoFeed/clip/controls/SeekLine'
import {SEATS, SeatIcon} from '@/shell/bottom-bar/seats'
import {useSession} from '@/state/session'
import {V1_SEATS} from '@/state/shell/routes/v1'
import {spineSeekActive, spineWatchDuration, spineWatchProgress} from '@/state/shell/spine/context'
import {seekWatched} from '@/state/shell/spine/watched'
import {useVideoStrip} from '@/state/videos/video-strip/strip'
import {type TabSeat, TabsPill} from '../spine/TabsPill'
import {leaveVideoFor} from './leave-video'

const INK = {on: '#FFFFFF', off: 'rgba(255,255,255,0.72)'}

/** At the foot of the full-screen feed: how far the clip is, and the ways back to the tabs. */
export function VideoStripBar() {
  const strip = useVideoStrip()
  const {hasSession} = useSession()
  return (
    strip &&
    hasSession && (
      <ThemeProvider theme="dark">
        <ClipBar hasProgress={strip.hasProgress} />
      </ThemeProvider>
    )
  )
}

function ClipBar({hasProgress}: {hasProgress: boolean}) {
  const {t} = useLingui()
  const {width} = useWindowDimensions()
  const {bottom} = useSafeAreaInsets()
  const seats = V1_SEATS.map(
    ({key, tab}): TabSeat => ({
      key,
      label: t(SEATS[key].label),
      icon: (selected, color) => (
        <SeatIcon seat={key} size={24} selected={selected} color={color} />
      ),
      onPress: () => leaveVideoFor(tab.slice(0, -'Tab'.length)),
    }),
  )
  return (
    <View style={[styles.bar, {height: VIDEO_STRIP_ROW + bottom}]}>
      <TabsPill seats={seats} active="" width={width} wash="transparent" ink={INK} />
      {hasProgress && (
        <SeekLine
          progress={spineWatchProgress}
          duration={spineWatchDuration}
          isSeeking={spineSeekActive}
          width={width}
          onSeek={seekWatched}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {position: 'absolute', right: 0, bottom: 0, left: 0, backgroundColor: '#000000'},
})
