import type {Ref} from 'react'
import {useImperativeHandle, useRef} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {WebView} from 'react-native-webview'

export interface WebPageHandle {
  /** Calls a function of the page by its name. */
  run: (name: string, value: unknown) => void
}

export interface WebPageProps {
  ref?: Ref<WebPageHandle>
  title: string
  /** The page's whole text. It names its files as if they lay beside it. */
  html: string
  /** Where they do: the folder of the app's assets, and for a browser an address. */
  files: {folder: string; address: string}
  /** What the page sends by `ReactNativeWebView.postMessage`. */
  onMessage: (text: string) => void
  /** A press on a link: the page itself goes nowhere. */
  onLink: (address: string) => void
  /** The system took the page away to save memory. */
  onGone?: () => void
  style?: StyleProp<ViewStyle>
}

/** A page of the app's own. A finger on it moves what is in it, and nothing around it. */
export function WebPage({ref, html, files, onMessage, onLink, onGone, style, title}: WebPageProps) {
  const view = useRef<WebView>(null)
  useImperativeHandle(ref, () => ({
    run: (name, value) => {
      const given = JSON.stringify(value).replace(/</g, '\\u003c')
      view.current?.injectJavaScript(`window[${JSON.stringify(name)}]?.(${given}); true`)
    },
  }))
  const baseUrl = `file:///android_asset/${files.folder}/`
  return (
    <WebView
      ref={view}
      accessibilityLabel={title}
      source={{html, baseUrl}}
      originWhitelist={['*']}
      javaScriptEnabled
      // Android has it on by itself, and the page needs none.
      geolocationEnabled={false}
      bounces={false}
      overScrollMode="never"
      textZoom={100}
      // With this the view asks all around it to leave the finger to it.
      nestedScrollEnabled
      setSupportMultipleWindows={false}
      onShouldStartLoadWithRequest={({url}) => {
        if (url === baseUrl || url === 'about:blank') return true
        onLink(url)
        return false
      }}
      onMessage={({nativeEvent}) => onMessage(nativeEvent.data)}
      onRenderProcessGone={onGone}
      style={[{flex: 1, backgroundColor: 'transparent'}, style]}
    />
  )
}
