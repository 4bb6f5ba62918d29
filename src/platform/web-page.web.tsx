/*
 * Runs a page in a sandboxed frame and exchanges messages with it. A small script put into the
 * page's head offers the same `postMessage` as the phone's web view, calls functions by name for
 * `run`, and sends pressed links out instead of following them.
 */
import {useEffect, useEffectEvent, useImperativeHandle, useRef} from 'react'
import {View} from 'react-native'
import type {WebPageProps} from './web-page'

/** What the phone's web view gives every page, and the way in for `run` and out for links. */
const BRIDGE = `<script>
window.ReactNativeWebView = {postMessage: text => parent.postMessage({text}, '*')}
addEventListener('message', ({source, data}) => {
  if (source === parent) window[data.run]?.(data.value)
})
addEventListener('click', event => {
  const link = event.target.closest?.('a[href]')
  if (!link) return
  event.preventDefault()
  parent.postMessage({link: link.href}, '*')
})
</script>`

/** A frame that may run the page's scripts and has no other right. */
export function WebPage({ref, html, files, onMessage, onLink, style, title}: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const hear = useEffectEvent(({source, data}: MessageEvent) => {
    // Every frame posts to the same window, so only what comes from this page's own frame is
    // heard.
    if (!source || source !== frame.current?.contentWindow) return
    if (typeof data?.text === 'string') onMessage(data.text)
    if (typeof data?.link === 'string') onLink(data.link)
  })
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event)
    window.addEventListener('message', listener)
    return () => window.removeEventListener('message', listener)
  }, [])
  useImperativeHandle(ref, () => ({
    // The sandbox gives the frame an opaque origin, which no target address can name; hence the
    // star. A name that the page does not define is passed over.
    run: (name, value) => frame.current?.contentWindow?.postMessage({run: name, value}, '*'),
  }))
  // Without the last slash, the final folder would be dropped: `x.png` beside `/a/b` would become
  // `/a/x.png`. It goes in right behind the head's opening tag, since it must stand before the
  // files it applies to.
  const base = `<base href="${encodeURI(files.address)}/">`
  return (
    <View style={[{flex: 1}, style]}>
      <iframe
        ref={frame}
        title={title}
        srcDoc={html.replace('<head>', head => head + base + BRIDGE)}
        sandbox="allow-scripts"
        style={{border: 0, width: '100%', height: '100%'}}
      />
    </View>
  )
}
