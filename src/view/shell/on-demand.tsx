import {type ComponentType, Suspense, useState} from 'react'
import {useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import type {DialogControl} from '@/components/Dialog'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {late} from '@/components/late'
import {homeCameraAt, useHomeCameraOpen} from '@/state/shell/home-header/camera'
import {useLayer} from '@/state/shell/layers'

/** A host that loads and mounts when it is first wanted, and stays. What wanted it is still there by then. */
export function onDemand<Module, Name extends keyof Module>(
  useIsWanted: () => boolean,
  load: () => Promise<Module>,
  name: Name,
) {
  const Host = late(load, name) as ComponentType & {preload(): Promise<unknown>}
  // biome-ignore lint/correctness/noComponentHookFactories: called once a host, as their list loads
  function Awaited() {
    const isWanted = useIsWanted()
    const [isHere, setIsHere] = useState(isWanted)
    if (isWanted && !isHere) setIsHere(true)
    return (
      isHere && (
        // What waits for the code goes on around it.
        <Suspense>
          <Host />
        </Suspense>
      )
    )
  }
  return Object.assign(Awaited, {preload: Host.preload})
}

type GlobalDialogs = ReturnType<typeof useGlobalDialogsControlContext>

/** For the dialogs that any screen may open. Back, or a link, takes back what has not come yet. */
export const opened = (pick: (dialogs: GlobalDialogs) => DialogControl) => () => {
  const control = pick(useGlobalDialogsControlContext())
  const isAwaited = control.awaited!.useValue()
  useLayer({isOpen: isAwaited, covers: false, leave: () => control.close()})
  return isAwaited
}

/** The story camera also comes with the finger that pulls it in. */
export function useCameraComes() {
  const [isPulled, setIsPulled] = useState(false)
  const isOpen = useHomeCameraOpen()
  useAnimatedReaction(
    () => homeCameraAt.get() > 0,
    (now, before) => {
      if (now && !before) scheduleOnRN(setIsPulled, true)
    },
  )
  return isOpen || isPulled
}
