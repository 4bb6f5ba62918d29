/*
 * Shows a link's thumbnail with a play button and mounts a web view in the same box once playback
 * is started. Two flags drive it: isPlayerActive mounts the web view, and isLoading keeps the
 * thumbnail and a spinner until the page reports that it has loaded. Both the press and the
 * consent dialog end in the same start function. When the box goes out of sight or the screen
 * loses focus, the player is made inactive again.
 */
import {useLingui} from '@lingui/react/macro'
import {NavigationContext} from '@react-navigation/native'
import {Image} from 'expo-image'
import {useContext, useEffect, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {useAnimatedRef} from 'react-native-reanimated'
import {useDialogControl} from '@/components/Dialog'
import {PlainLoader} from '@/components/Loader/Loader'
import {atoms as a, useTheme} from '@/components/theme'
import {WEB_HOST} from '@/lib/links/hosts'
import {type EmbedPlayerParams, getPlayerAspect} from '@/lib/strings/embed-player'
import {WebView} from '@/platform/web-view'
import {useExternalEmbedsPrefs} from '@/state/preferences'
import type {Link} from '../ExternalEmbed'
import {EmbedConsentDialog} from './EmbedConsentDialog'
import {EventStopper} from './EventStopper'
import {PlayButtonIcon} from './PlayButtonIcon'
import {isPlayerRequestAllowed} from './player-rules'
import {useStopsOutOfSight} from './useStopsOutOfSight'

interface Props {
  link: Link
  params: EmbedPlayerParams
}

/** What a post's row keeps beside its content: the sides, the avatar and the space between. */
const BESIDE = 86

/** Plays a video or a song of another site in place, once the reader asks for it. */
export function ExternalPlayer({link, params}: Props) {
  const {atoms} = useTheme()
  const window = useWindowDimensions()
  // Only 'show' plays at once. Any other value, a stored 'hide' included, makes a press open the
  // dialog again.
  const choice = useExternalEmbedsPrefs()[params.source]
  const consent = useDialogControl()
  const [isPlayerActive, setActive] = useState(false)
  const [isLoading, setLoading] = useState(true)
  // Loading must be set again each time, because stopping unmounts the web view and the next start
  // loads the page anew. Otherwise a second play would show neither thumbnail nor spinner during
  // the wait.
  const start = () => {
    setLoading(true)
    setActive(true)
  }
  const stop = () => setActive(false)
  // The box is measured through this ref, and collapsable={false} below keeps React Native from
  // flattening its view away.
  const box = useAnimatedRef<View>()
  useStopsOutOfSight(box, isPlayerActive, stop)
  const navigation = useContext(NavigationContext)
  // Listens only while the player is active; the function that addListener returns serves as the
  // cleanup. The context is read directly because useNavigation throws outside a navigator,
  // whereas here a missing navigation just means no listener.
  useEffect(() => {
    if (isPlayerActive) return navigation?.addListener('blur', () => setActive(false))
  }, [isPlayerActive, navigation])
  // The width is what the row leaves for content: a window of 400 gives 400 - 86 = 314.
  const size = getPlayerAspect({
    type: params.type,
    hasThumb: !!link.thumb,
    width: window.width - BESIDE,
  })
  return (
    <View
      ref={box}
      collapsable={false}
      style={[a.w_full, a.overflow_hidden, atoms.bg_contrast_50, size]}
    >
      {!!link.thumb && (!isPlayerActive || isLoading) && (
        <>
          <Image accessible={false} source={link.thumb} style={StyleSheet.absoluteFill} />
          <View style={[StyleSheet.absoluteFill, {backgroundColor: 'rgba(0,0,0,0.25)'}]} />
        </>
      )}
      <PlaceholderOverlay
        isLoading={isLoading}
        isPlayerActive={isPlayerActive}
        onPress={() => (choice === 'show' ? start() : consent.open())}
      />
      <Player params={params} isPlayerActive={isPlayerActive} onLoad={() => setLoading(false)} />
      <EmbedConsentDialog control={consent} source={params.source} onAccept={start} />
    </View>
  )
}

interface OverlayProps {
  isLoading: boolean
  isPlayerActive: boolean
  onPress: () => void
}

export function PlaceholderOverlay({isLoading, isPlayerActive, onPress}: OverlayProps) {
  const {t} = useLingui()
  if (isPlayerActive && !isLoading) return null
  return (
    <View style={[a.absolute, a.inset_0, {zIndex: 2}]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Play`}
        accessibilityHint={t`Plays it here, from the other site`}
        onPress={event => {
          // Keeps the press from going on to the post around the embed.
          event.stopPropagation()
          onPress()
        }}
        style={[a.flex_1, a.align_center, a.justify_center]}
      >
        {isPlayerActive ? <PlainLoader size="2xl" fill="#FFFFFF" /> : <PlayButtonIcon />}
      </Pressable>
    </View>
  )
}

interface PlayerProps {
  params: EmbedPlayerParams
  onLoad: () => void
  isPlayerActive: boolean
}

export function Player({params, onLoad, isPlayerActive}: PlayerProps) {
  // Returning null instead of hiding the view removes the web view, and that is what ends
  // playback. It also means that the player's page is not requested before the first start.
  if (!isPlayerActive) return null
  return (
    <View style={[a.absolute, a.inset_0, {zIndex: 3}]}>
      <EventStopper style={a.flex_1}>
        <WebView
          uri={params.playerUri}
          referrer={`https://${WEB_HOST}/`}
          allows={address => isPlayerRequestAllowed(address, params)}
          onLoad={onLoad}
        />
      </EventStopper>
    </View>
  )
}
