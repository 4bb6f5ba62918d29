import {useRoute} from '@react-navigation/native'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import type {RoomPageProps} from '@/screens/home/pages'
import {useFeedQuotes} from '@/state/videos/quotes'
import type {VideoFeedSource} from '@/state/videos/source'
import {VideoFeedContent} from './VideoFeedContent'

const SOURCE: VideoFeedSource = {type: 'feedgen'}
const NO_ACTIONS = {}

/** Home's room for videos: those that are picked for the reader. */
export default function WatchPage({active}: RoomPageProps) {
  const isInFront = useIsVideoInFront()
  const {key} = useRoute()
  const quotes = useFeedQuotes(active)
  return (
    <VideoFeedContent
      isEmbedded
      mirrorToSpine
      params={SOURCE}
      isFocused={active && isInFront}
      askTarget={key}
      actions={NO_ACTIONS}
      quotes={quotes}
    />
  )
}
