import type {StyleProp, ViewStyle} from 'react-native'
import {WebView as PhoneWebView} from 'react-native-webview'

export interface WebViewProps {
  uri: string
  /** The site in whose name the page is shown. Some players don't play without one. */
  referrer?: string
  /** Whether the page may go to an address. What it may not, it does not load. */
  allows: (address: string) => boolean
  onLoad?: () => void
  style?: StyleProp<ViewStyle>
}

/** A page of another site inside the app, which plays media at once and can't leave its place. */
export function WebView({uri, referrer, allows, onLoad, style}: WebViewProps) {
  return (
    <PhoneWebView
      source={{uri, headers: referrer ? {Referer: referrer} : undefined}}
      // Of other addresses, such as `intent:`, the view would ask the phone to open an app.
      originWhitelist={['*']}
      javaScriptEnabled
      mediaPlaybackRequiresUserAction={false}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      bounces={false}
      nestedScrollEnabled
      setSupportMultipleWindows={false}
      onShouldStartLoadWithRequest={request => allows(request.url)}
      onLoad={onLoad}
      style={[{flex: 1, backgroundColor: 'transparent'}, style]}
    />
  )
}
