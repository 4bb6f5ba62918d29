import {type ReactNode, useEffect} from 'react'
import {Modal} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {Outlet, Provider} from '@/components/Portal/Portal'
import {atoms as a} from '@/components/theme'
import {LayerProvider, useLayer} from '@/state/shell/layers'
import {NoticeCard} from './NoticeCard'
import {answerNotice, currentNotice, registerHost} from './notices'

/** Draws the notices. Mounted once, above the app's screens. */
export function NoticeSheetHost() {
  const {notice, open} = currentNotice.useValue()
  useEffect(registerHost, [])
  if (!notice) return null
  return (
    <NoticeLayer onBack={() => answerNotice(notice.id, null)}>
      <Provider>
        <NoticeCard key={notice.id} notice={notice} open={open} />
        <Outlet />
      </Provider>
    </NoticeLayer>
  )
}

/** A window of its own above everything, with its own place for overlays opened in it. */
export function NoticeLayer({onBack, children}: {onBack: () => void; children: ReactNode}) {
  // The phone asks the window; a browser asks the topmost layer.
  const {place} = useLayer({above: true, leave: onBack})
  return (
    <Modal
      transparent
      visible
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onBack}
    >
      <LayerProvider value={place}>
        <GestureHandlerRootView style={a.flex_1}>{children}</GestureHandlerRootView>
      </LayerProvider>
    </Modal>
  )
}
