import {useImperativeHandle, useRef} from 'react'
import {View} from 'react-native'
import {fetchWithin} from '@/base/fetch-within'
import type {WebViewProps} from './web-view'

const RIGHTS = 'allow-scripts allow-same-origin allow-presentation'
/** Without a site of its own. Its links to others open beside the app. */
const ISOLATED = 'allow-scripts allow-popups'

/** A frame that may run its page's scripts and nothing around it. It can't be asked where it goes. */
export function WebView({ref, uri, allows, isolated, onLoad, onFail, style}: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  useImperativeHandle(ref, () => ({
    // An isolated frame has no site that could be named.
    send: text => frame.current?.contentWindow?.postMessage(text, '*'),
  }))
  const load = () => {
    if (!onFail) return onLoad?.()
    // A frame that failed looks like one that has loaded.
    fetchWithin(uri, ({ok}) => ok, {method: 'HEAD', credentials: 'omit'}).then(
      isThere => (isThere ? onLoad?.() : onFail()),
      onFail,
    )
  }
  return (
    <View style={[{flex: 1}, style]}>
      {allows(uri) && (
        <iframe
          ref={frame}
          title={new URL(uri).host}
          src={uri}
          sandbox={isolated ? ISOLATED : RIGHTS}
          allow="autoplay; fullscreen; encrypted-media"
          onLoad={load}
          style={{border: 0, width: '100%', height: '100%'}}
        />
      )}
    </View>
  )
}
