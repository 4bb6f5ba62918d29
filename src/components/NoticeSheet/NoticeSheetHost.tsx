import {type ReactNode, useEffect} from 'react'
import {Modal, View} from 'react-native'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {useSharedValue, withTiming} from 'react-native-reanimated'
import {useDrawn} from '@/base/useDrawn'
import {TapCatch} from '@/components/layer/Layer'
import {Shade} from '@/components/layer/Shade'
import {ToneContext} from '@/components/MirvakSheet/ink'
import {Outlet, Provider} from '@/components/Portal/Portal'
import {atoms as a} from '@/components/theme'
import {LayerProvider, useLayerPlace} from '@/state/shell/layers'
import {answerNotice, currentNotice, type Notice, registerHost} from '@/state/shell/notices'
import {timingOf} from './motion'
import {NoticeCard} from './NoticeCard'

/** Draws the notices. Mounted once, above the app's screens. */
export function NoticeSheetHost() {
  const {notice, open} = currentNotice.useValue()
  useEffect(registerHost, [])
  if (!notice) return null
  return (
    <NoticeLayer onBack={() => answerNotice(notice.id, null)}>
      <Provider>
        <Asked key={notice.id} notice={notice} open={open} />
        <Outlet />
      </Provider>
    </NoticeLayer>
  )
}

/** A notice darkens what lies behind it in the frame of the press; the card follows in the next. */
function Asked({notice, open}: {notice: Notice; open: boolean}) {
  const isDrawn = useDrawn()
  const shown = useSharedValue(0)
  useEffect(() => shown.set(withTiming(open ? 1 : 0, timingOf(open))), [open, shown])
  return (
    <View style={[a.flex_1, a.justify_end, {pointerEvents: open ? 'auto' : 'none'}]}>
      <Shade shown={shown} onPress={() => answerNotice(notice.id, null)} />
      {isDrawn && (
        <ToneContext.Provider value={notice.isDusk ? 'dusk' : undefined}>
          <NoticeCard notice={notice} open={open} />
        </ToneContext.Provider>
      )}
    </View>
  )
}

/** A window of its own above everything, with its own place for overlays opened in it. */
export function NoticeLayer({onBack, children}: {onBack: () => void; children: ReactNode}) {
  // The phone asks the window; a browser asks the topmost layer.
  const {place} = useLayerPlace({above: true, leave: onBack})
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
        <GestureHandlerRootView style={a.flex_1}>
          {children}
          <TapCatch />
        </GestureHandlerRootView>
      </LayerProvider>
    </Modal>
  )
}
