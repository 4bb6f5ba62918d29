import type {Ref} from 'react'
import {useImperativeHandle, useRef} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {WebView as PhoneWebView} from 'react-native-webview'

export interface WebViewHandle {
  /** The page hears it as a message event: at `document` on the phone, at `window` in a browser. */
  send: (text: string) => void
}

export interface WebViewProps {
  ref?: Ref<WebViewHandle>
  uri: string
  /** The site in whose name the page is shown. Some players don't play without one. */
  referrer?: string
  /** Whether the page may go to an address. What it may not, it does not load. */
  allows: (address: string) => boolean
  /** The page holds code of strangers: a browser gives it no site of its own, so that it can read nothing of ours. */
  isolated?: boolean
  onLoad?: () => void
  /** The page did not load. */
  onFail?: () => void
  style?: StyleProp<ViewStyle>
}

/** An address without the part of the page that it opens at, which no server hears of. */
const pageOf = (address: string) => address.split('#')[0]

/** A page of another site inside the app, which plays media at once and can't leave its place. */
export function WebView({ref, uri, referrer, allows, onLoad, onFail, style}: WebViewProps) {
  const view = useRef<PhoneWebView>(null)
  useImperativeHandle(ref, () => ({send: text => view.current?.postMessage(text)}))
  return (
    <PhoneWebView
      ref={view}
      source={{uri, headers: referrer ? {Referer: referrer} : undefined}}
      // Of other addresses, such as `intent:`, the view would ask the phone to open an app.
      originWhitelist={['*']}
      javaScriptEnabled
      // Android would tell any page where the phone is, as soon as the app may know.
      geolocationEnabled={false}
      mediaPlaybackRequiresUserAction={false}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      bounces={false}
      nestedScrollEnabled
      setSupportMultipleWindows={false}
      onShouldStartLoadWithRequest={request => allows(request.url)}
      onLoad={onLoad}
      onError={onFail}
      // Pictures and the like fail by themselves, and the page stands.
      onHttpError={({nativeEvent}) => pageOf(nativeEvent.url) === pageOf(uri) && onFail?.()}
      onRenderProcessGone={onFail}
      style={[{flex: 1, backgroundColor: 'transparent'}, style]}
    />
  )
}
