import {View} from 'react-native'
import type {WebViewProps} from './web-view'

/** A frame that may run its page's scripts and nothing around it. It can't be asked where it goes. */
export function WebView({uri, allows, onLoad, style}: WebViewProps) {
  return (
    <View style={[{flex: 1}, style]}>
      {allows(uri) && (
        <iframe
          title={new URL(uri).host}
          src={uri}
          sandbox="allow-scripts allow-same-origin allow-presentation"
          allow="autoplay; fullscreen; encrypted-media"
          onLoad={onLoad}
          style={{border: 0, width: '100%', height: '100%'}}
        />
      )}
    </View>
  )
}
