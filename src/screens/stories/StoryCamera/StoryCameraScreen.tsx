/*
 * Gives the camera a page of its own in the dark theme. Focus of the page serves as isActive, so
 * the camera rests while another page is in front. The beforeRemove listener also covers ways out
 * that don't pass through leave, such as the system's back gesture.
 */
import {StackActions, useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import * as Layout from '@/components/Layout'
import {ThemeProvider} from '@/components/theme'
import {useBlackWindow} from '@/screens/videos/VideoFeed/useBlackWindow'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {deliverNothing} from '@/state/stories/camera/serving'
import {StoryCamera} from './StoryCamera'

/** The camera as a page. Whoever waits for a shot hears of it, too, when there is none. */
export function StoryCameraScreen({navigation, route}: ScreenProps<'StoryCamera'>) {
  const isFocused = useIsFocused()
  const goBack = useGoBack()
  const serves = route.params?.serves
  useBlackWindow(isFocused)
  useEffect(
    () => navigation.addListener('beforeRemove', () => deliverNothing(serves)),
    [navigation, serves],
  )
  // The page below is checked by name before two are popped. From StitchTrim, then StoryCamera,
  // both go; with another page below, or none, only goBack runs.
  const leave = (also?: 'StitchTrim') => {
    const {routes, index} = navigation.getState()
    if (also && routes[index - 1]?.name === also) navigation.dispatch(StackActions.pop(2))
    else goBack()
  }
  return (
    <ThemeProvider theme="dark">
      <Layout.Screen testID="storyCameraScreen" noInsetTop style={{backgroundColor: '#000000'}}>
        <StoryCamera params={route.params} isActive={isFocused} leave={leave} />
      </Layout.Screen>
    </ThemeProvider>
  )
}
