/*
 * Lays out the studio as a ground with a stack over it: the cockpit at the bottom, then chat,
 * wizard and pane layers from `useDesk`, and a zoomed view above them. The desk decides what is
 * open, and this component wires it to the wizard, the route's params and the back button. Headers
 * lent by panes are looked up by slot, so the head shows what the top pane has set. A question
 * from the head or the cockpit opens the chat and is sent there.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import * as Layout from '@/components/Layout'
import {setVornReturnToOrigin} from '@/components/StudioScreen/open-vorn'
import {SpotlightSearch} from '@/components/spotlight/SpotlightSearch'
import * as Toast from '@/components/Toast'
import {useLentHeaders} from '@/components/tabbed-hub/lent'
import {atoms as a, useTheme} from '@/components/theme'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {useRequireAuth} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {studioChat} from './chat/chat'
import {BriefingSheet} from './cockpit/BriefingSheet'
import {Cockpit} from './cockpit/Cockpit'
import {Conversation} from './conversation/Conversation'
import {DeskLayer} from './desk/DeskLayer'
import {useDesk} from './desk/useDesk'
import {useVisitors} from './desk/useVisitors'
import {WIDEST, ZoomLayer} from './desk/ZoomLayer'
import {DeskHead} from './head/DeskHead'
import {WizardHead} from './head/WizardHead'
import {PaneView} from './pane/PaneView'
import type {Pane} from './pane/rooms'
import {useWizard} from './wizard/useWizard'
import {WizardView} from './wizard/WizardView'

/**
 * The route is part of the key, so a pane that moves to another page gets another slot: pane 3 on
 * `x` is `3-x`, and on `y` it is `3-y`. Looking up and setting must use the same key.
 */
const slotOf = (id: number, {activeRoute}: Pane) => `${id}-${activeRoute}`

/** The cockpit, and what lies over it: the conversation, pages of the studio, a focused view. */
export function StudioWorkspaceBody({route, navigation}: ScreenProps<'StudioWorkspace'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  useEnableKeyboardControllerScreen(true)
  const requireAuth = useRequireAuth()
  const desk = useDesk()
  const {stack, top, activeZoom, progress, zoomIn, zoomOut, openScreen} = desk
  const {lentBy, setterOf} = useLentHeaders()
  // Only a pane on top lends its header; under a chat or a wizard this is undefined.
  const lent = top?.kind === 'pane' ? lentBy(slotOf(top.id, top.pane)) : undefined
  // A counter instead of a flag: each request is a new value, so asking for focus twice in a row
  // is noticed twice.
  const [focusAt, setFocusAt] = useState(0)
  const focus = () => setFocusAt(now => now + 1)

  // Once the project exists the wizard closes and the route takes the new id, so the params name
  // the project that was just made.
  const wizard = useWizard((projectId, name) => {
    desk.closeWizard()
    navigation.setParams({projectId})
    Toast.show(t`${name} is there.`, {type: 'success'})
  })

  useVisitors({
    params: route.params,
    desk,
    focus,
    onNewProject: () => {
      wizard.begin()
      desk.openWizard()
    },
  })

  const ask = (question: string) =>
    requireAuth(() => {
      // Whoever asks here stays here.
      setVornReturnToOrigin(false)
      // The chat opens first, so that the question is seen there whatever comes of sending it.
      desk.openChat()
      // A question that `send` turns down becomes the draft instead of being lost.
      if (!studioChat.send(question)) studioChat.change({draft: question})
    })
  // One press undoes one thing, from the front backwards: the zoom, a step inside the top pane,
  // the chat or pane itself, a step of the wizard, and at last the wizard. The last branch relies
  // on `isOn` below, which is false when neither a zoom nor a layer is there.
  const back = () => {
    if (activeZoom) zoomOut()
    else if (lent?.back) lent.back()
    else if (top?.kind === 'chat') desk.closeChat()
    else if (top?.kind === 'pane') desk.closePane()
    else if (!wizard.back()) desk.closeWizard()
  }
  // Layers of the stack stay mounted under the top one, and so does the cockpit, so they keep
  // their state while covered. `layer === top` compares by identity: `top` has to be the very
  // object in `stack`, not a copy.
  return (
    <Layout.Screen testID="studioScreen" style={[bg, a.flex_1]}>
      {/* The first of all: what listens inside a page is asked before. */}
      <BackCloses isOn={!!activeZoom || !!top} onBack={back} />
      <View aria-hidden={!!activeZoom} style={a.flex_1}>
        <View>
          <View aria-hidden={top?.kind === 'wizard'}>
            <DeskHead desk={desk} lent={lent} onAsk={ask} onNewChat={focus} />
          </View>
          {top?.kind === 'wizard' && (
            <WizardHead step={wizard.step} isBusy={wizard.isBusy} onClose={desk.closeWizard} />
          )}
        </View>
        <View style={a.flex_1}>
          <DeskLayer isGround isFront={!top && !activeZoom}>
            <Cockpit onAsk={ask} onZoom={zoomIn} />
          </DeskLayer>
          {stack.map(layer => (
            <DeskLayer key={layer.id} isFront={layer === top && !activeZoom}>
              {layer.kind === 'chat' && (
                <Conversation
                  focusAt={focusAt}
                  onZoomIn={zoomIn}
                  onOpenPage={page => openScreen(page, 'card')}
                />
              )}
              {layer.kind === 'wizard' && <WizardView wizard={wizard} />}
              {layer.kind === 'pane' && (
                <View style={styles.wide}>
                  <PaneView
                    pane={layer.pane}
                    lent={lentBy(slotOf(layer.id, layer.pane))}
                    setter={setterOf(slotOf(layer.id, layer.pane))}
                    onChoose={desk.chooseScreen}
                  />
                </View>
              )}
            </DeskLayer>
          ))}
        </View>
      </View>
      {activeZoom && <ZoomLayer configKey={activeZoom} progress={progress} onZoomOut={zoomOut} />}
      <BriefingSheet control={desk.briefing} />
      <SpotlightSearch
        control={desk.spotlight}
        query={desk.query}
        onFocused={zoomIn}
        onScreen={page => openScreen(page, 'search')}
      />
    </Layout.Screen>
  )
}

/**
 * A component of its own because React runs a parent's effects after those of its children: the
 * same hook called in the body would come after the pages instead of before them. It listens only
 * while the screen has focus.
 */
function BackCloses({isOn, onBack}: {isOn: boolean; onBack: () => void}) {
  useBackButton(onBack, useIsFocused() && isOn)
  return null
}

/**
 * A pane fills narrow windows and is centred once the window is wider than `WIDEST`.
 */
const styles = StyleSheet.create({
  wide: {flex: 1, width: '100%', maxWidth: WIDEST, alignSelf: 'center'},
})
