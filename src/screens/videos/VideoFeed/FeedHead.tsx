import {StyleSheet, View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {DramaPlaylistDialog} from '@/screens/videos/VideoFeed/clip/controls/DramaPlaylistDialog'
import {useDramaFeedContext} from '@/screens/videos/VideoFeed/clip/head/drama'
import {Header} from '@/screens/videos/VideoFeed/clip/head/Header'
import type {VideoFeedSource} from '@/state/videos/source'

interface Props {
  source: VideoFeedSource
  top: number
  onPressBack?: () => void
  doorElsewhere?: boolean
}

/** The head over the pages, with what its title opens. */
export function FeedHead({source, top, ...rest}: Props) {
  const drama = useDramaFeedContext()
  const episodes = useDialogControl()
  return (
    <View style={[styles.head, {paddingTop: top}]}>
      <Header
        {...rest}
        sourceContext={source}
        dramaSeriesName={drama?.title}
        onPressTitle={episodes.open}
      />
      <DramaPlaylistDialog control={episodes} />
    </View>
  )
}

const styles = StyleSheet.create({
  head: {position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none'},
})
