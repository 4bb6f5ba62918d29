import {type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {useOpenLink} from '@/components/open-link/useOpenLink'
import {atoms as a} from '@/components/theme'
import {type PreviewMessage, type PreviewVars, previewMessage} from '@/lib/web-store/look/vars'
import {isStorePage} from '@/lib/web-store/page-address'
import {WebView, type WebViewHandle} from '@/platform/web-view'
import {useA11y} from '@/state/device/a11y'

export interface StorePageHandle {
  /** Restyles the page at once. It keeps to it wherever it goes, until it is taken away. */
  send: (message: PreviewMessage) => void
}

interface Props {
  ref?: Ref<StorePageHandle>
  address: string
  onLoad?: () => void
  /** It did not load, or is no page of a store. */
  onFail?: () => void
  style?: StyleProp<ViewStyle>
}

const MOST_MS = 30_000
const IS_LINK = /^(https?|mailto):/i

/** A web store as its visitors see it. Sellers put code of their own into it: it can reach nothing of ours. */
export function StorePage({ref, address, onLoad, onFail, style}: Props) {
  const view = useRef<WebViewHandle>(null)
  const sent = useRef<PreviewVars>({})
  const openLink = useOpenLink()
  const {screenReaderEnabled} = useA11y()
  const isShown = isStorePage(address)
  const send = (vars: PreviewVars) => view.current?.send(JSON.stringify(previewMessage(vars)))
  useImperativeHandle(ref, () => ({
    send({vars}) {
      Object.assign(sent.current, vars)
      send(vars)
    },
  }))

  const wait = useRef<ReturnType<typeof setTimeout>>(undefined)
  const hasFailed = useRef(false)
  const fail = () => {
    clearTimeout(wait.current)
    hasFailed.current = true
    onFail?.()
  }
  const giveUp = useEffectEvent(fail)
  useEffect(() => {
    if (!isShown) return giveUp()
    wait.current = setTimeout(() => giveUp(), MOST_MS)
    return () => clearTimeout(wait.current)
  }, [isShown])

  /** Somebody touched the page, and it has opened no link since. Its own code may not open any by itself. */
  const mayOpen = useRef(false)

  if (!isShown) return null
  return (
    <View
      style={[a.flex_1, style]}
      onTouchStart={() => {
        mayOpen.current = true
      }}
    >
      <WebView
        ref={view}
        isolated
        uri={address}
        allows={to => {
          if (isStorePage(to)) return true
          // A screen reader presses a link without a touch.
          const isAsked = mayOpen.current || screenReaderEnabled
          if (isAsked && IS_LINK.test(to)) void openLink(to)
          mayOpen.current = false
          return false
        }}
        onLoad={() => {
          // A phone shows the words of a refusal, and calls that loaded.
          if (hasFailed.current) return
          clearTimeout(wait.current)
          // What came before the page was there was heard by nobody, and another page starts afresh.
          if (Object.keys(sent.current).length) send(sent.current)
          onLoad?.()
        }}
        onFail={fail}
      />
    </View>
  )
}
