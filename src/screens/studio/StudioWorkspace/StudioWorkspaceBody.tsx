import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useState} from 'react'
import {View} from 'react-native'
import {LayoutAnimationConfig} from 'react-native-reanimated'
import type {LeaveGuard} from '@/components/forms/header-actions'
import * as Layout from '@/components/Layout'
import {SpotlightSearch} from '@/components/studio/spotlight/SpotlightSearch'
import {useLentHeaders} from '@/components/studio/tabbed-hub/lent'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {useRequireAuth} from '@/state/session'
import {useBackButton} from '@/state/shell/layers'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {studioChat} from '@/state/studio/chat/chat'
import {setVornReturnToOrigin} from '@/state/studio/open-assistant'
import {BriefingSheet} from './cockpit/BriefingSheet'
import {Cockpit} from './cockpit/Cockpit'
import {Conversation} from './conversation/Conversation'
import {DeskLayer} from './desk/DeskLayer'
import type {DeskLayer as LayerOnDesk, PaneLayer} from './desk/stack'
import {type Desk, useDesk} from './desk/useDesk'
import {isNewRequest, useVisitors} from './desk/useVisitors'
import {ZoomLayer} from './desk/ZoomLayer'
import {DeskHead} from './head/DeskHead'
import {WizardHead} from './head/WizardHead'
import {PaneView} from './pane/PaneView'
import {useWizard, type WizardState} from './wizard/useWizard'
import {WizardView} from './wizard/WizardView'

/** Each page lends to the header by itself. */
const slotOf = ({id, pane}: PaneLayer) => `${id}-${pane.activeRoute}`

/** What is not saved in the page in front is asked about before another takes its place. */
function guarded(desk: Desk, guard?: LeaveGuard | null): Desk {
  if (!guard) return desk
  return {
    ...desk,
    chooseScreen: key => guard(() => desk.chooseScreen(key)),
    closePane: isByArrow => guard(() => desk.closePane(isByArrow)),
  }
}

/** The cockpit, and what lies over it: the conversation, pages of the studio, a focused view. */
export function StudioWorkspaceBody({route, navigation}: ScreenProps<'StudioWorkspace'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  useEnableKeyboardControllerScreen(true)
  const requireAuth = useRequireAuth()
  const ownDesk = useDesk(isNewRequest(route.params))
  const {stack, top, activeZoom, progress, zoomIn, zoomOut, openScreen} = ownDesk
  // Whoever only asks something waits for none of its figures.
  const [isCockpitOpen, setCockpitOpen] = useState(!top)
  if (!top && !isCockpitOpen) setCockpitOpen(true)
  const headers = useLentHeaders()
  const lent = top?.kind === 'pane' ? headers.lentBy(slotOf(top)) : undefined
  const desk = guarded(ownDesk, lent?.guard)
  const [focusAt, setFocusAt] = useState(0)
  const focus = () => setFocusAt(now => now + 1)

  const wizard = useWizard((projectId, name) => {
    desk.closeWizard()
    navigation.setParams({projectId})
    Toast.show(t`${name} is ready.`, {type: 'success'})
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
      desk.openChat()
      if (!studioChat.send(question)) studioChat.change({draft: question})
    })
  const back = () => {
    if (activeZoom) zoomOut()
    else if (lent?.back) lent.back()
    else if (top?.kind === 'chat') desk.closeChat()
    else if (top?.kind === 'pane') desk.closePane()
    else if (!wizard.back()) desk.closeWizard()
  }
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
            {isCockpitOpen && <Cockpit onAsk={ask} onZoom={zoomIn} />}
          </DeskLayer>
          <LayoutAnimationConfig skipEntering>
            {stack.map(layer => (
              <DeskLayer key={layer.id} isFront={layer === top && !activeZoom}>
                <LayerContent
                  layer={layer}
                  desk={desk}
                  wizard={wizard}
                  focusAt={focusAt}
                  headers={headers}
                />
              </DeskLayer>
            ))}
          </LayoutAnimationConfig>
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

interface ContentProps {
  layer: LayerOnDesk
  desk: Desk
  wizard: WizardState
  focusAt: number
  headers: ReturnType<typeof useLentHeaders>
}

function LayerContent({layer, desk, wizard, focusAt, headers}: ContentProps) {
  switch (layer.kind) {
    case 'chat':
      return (
        <Conversation
          focusAt={focusAt}
          onZoomIn={desk.zoomIn}
          onOpenPage={page => desk.openScreen(page, 'card')}
        />
      )
    case 'wizard':
      return <WizardView wizard={wizard} />
    case 'pane':
      return (
        <PaneView
          pane={layer.pane}
          lent={headers.lentBy(slotOf(layer))}
          setter={headers.setterOf(slotOf(layer))}
          onChoose={desk.chooseScreen}
        />
      )
  }
}

function BackCloses({isOn, onBack}: {isOn: boolean; onBack: () => void}) {
  useBackButton(onBack, useIsFocused() && isOn)
  return null
}
