import {useLingui} from '@lingui/react/macro'
import {useNavigation, useRoute} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {Alert} from '@/components/Alert/Alert'
import {useAskBeforeChange, useHold} from '@/components/forms/hold'
import {useMayDropRecording} from '@/screens/messages/voice/useVoiceRecording'
import {popOwn, useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {canUndo, type EditorState, getEditorState, useEditorStore} from '@/state/video-editor/store'

const isChanged = (state: EditorState) =>
  canUndo(state) ||
  state.isRecording ||
  !!state.draftText?.trim() ||
  state.composition.width !== state.openedSize.width ||
  state.composition.height !== state.openedSize.height

/**
 * The ways out of the editor, for its top bar alone: `leave` asks first when something was changed, as
 * the phone's back button does, and `finish` is for a video that went on its way.
 */
export function useLeaveEditor() {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const {key} = useRoute()
  const goBack = useGoBack()
  const goOut = useEffectEvent(() => {
    const {routes} = navigation.getState()
    const at = routes.findIndex(route => route.key === key)
    const trim = routes[at - 2]?.name
    const camera = routes[at - 1]?.name
    // The camera that it was filmed with has done its part, and so has the choice before it.
    if (camera !== 'StoryCamera') goBack()
    else popOwn(navigation, trim === 'StitchTrim' ? 3 : 2)
  })
  const [isDone, setDone] = useState(false)
  const asks = useEditorStore(isChanged) && !isDone
  useAskBeforeChange(asks)
  useHold(asks, go => {
    Alert.alert(t`Leave the editor?`, t`Your cut will be lost.`, [
      {text: t`Keep editing`, style: 'cancel'},
      {text: t`Leave`, style: 'destructive', onPress: go},
    ])
  })
  useEffect(() => {
    if (isDone) goOut()
  }, [isDone])
  return {leave: goBack, finish: () => setDone(true)}
}

/** For whatever closes the open panel or puts another one there: a voice that is spoken into it goes with it. */
export function useLeavePanel() {
  const {t} = useLingui()
  const mayDrop = useMayDropRecording(t`It is not in your video yet.`)
  return async (leave: () => void) => {
    if (!getEditorState().isRecording || (await mayDrop())) leave()
  }
}
