import type {StyleProp, ViewStyle} from 'react-native'
import {WebView as PhoneWebView} from 'react-native-webview'

export interface WebViewProps {
  uri: string
  /** Whether the page may go to an address. What it may not, it does not load. */
  allows: (address: string) => boolean
  onLoad?: () => void
  style?: StyleProp<ViewStyle>
}

/** A page of another site inside the app, which plays media at once and can't leave its place. */
export function WebView({uri, allows, onLoad, style}: WebViewProps) {
  return (
    <PhoneWebView
      source={{uri}}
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
