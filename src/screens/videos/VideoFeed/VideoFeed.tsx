/*
 * Shows the full-screen feed as a route: the route's params are turned into a source, and the feed
 * is built from it under a dark theme. Without a source there is a message with a way back in its
 * place. Playing depends on whether the video is in front, while the black window follows the
 * focus of the screen.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import * as Layout from '@/components/Layout'
import {ThemeProvider} from '@/components/theme'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {BackButton} from '@/screens/videos/VideoFeed/clip/head/BackButton'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {sourceFrom} from '@/state/videos/source'
import {clipGoBack} from '@/state/videos/video-strip/clip-navigation'
import {FeedHead} from './FeedHead'
import {FullFeed} from './FullFeed'
import {FullMessage} from './pieces'
import {useBlackWindow} from './useBlackWindow'

/**
 * Made once outside of the component, since the feed hands it to an effect that runs again
 * whenever the object changes.
 */
const ACTIONS = {close: clipGoBack}

/** The full-screen feed as a screen of its own. */
export function VideoFeed({route}: ScreenProps<'VideoFeed'>) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const isInFront = useIsVideoInFront()
  // Nothing usable in the params gives a falsy source, and then no feed is mounted at all.
  const source = sourceFrom(route.params)
  useMinimalShell()
  useBlackWindow(useIsFocused())
  return (
    <ThemeProvider theme="dark">
      <Layout.Screen testID="videoFeedScreen" noInsetTop style={{backgroundColor: '#000000'}}>
        {source ? (
          <FullFeed
            params={source}
            isFocused={isInFront}
            askTarget={route.key}
            actions={ACTIONS}
            head={<FeedHead source={source} top={top} />}
          />
        ) : (
          <>
            <FullMessage
              title={t`These videos can’t be found`}
              line={t`The link to them is not complete.`}
            />
            <Layout.Header.Outer noBottomBorder>
              <BackButton />
            </Layout.Header.Outer>
          </>
        )}
      </Layout.Screen>
    </ThemeProvider>
  )
}
