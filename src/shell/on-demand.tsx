import {type ComponentType, Suspense, useEffectEvent, useLayoutEffect, useState} from 'react'
import {useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import type {DialogControl} from '@/components/Dialog'
import {late, type Preloaded} from '@/components/late'
import {closeHomeCamera, homeCameraAt, useHomeCameraOpen} from '@/state/home/camera'
import {useLayerPlace} from '@/state/shell/layers'

/** What takes a press back whose host has not come yet. It answers as a layer does. */
type TakeBack = Parameters<typeof useLayerPlace>[0]['leave']

/**
 * A host that loads and mounts when it is first wanted, and stays. What wanted it is still there by then,
 * unless Back, or a link, has taken it back.
 */
export function onDemand<Module, Name extends keyof Module>(
  useWanted: () => boolean | TakeBack,
  load: () => Promise<Module>,
  name: Name,
) {
  const Host = late(load, name) as ComponentType & Preloaded
  // biome-ignore lint/correctness/noComponentHookFactories: called once a host, as their list loads
  function Awaited() {
    const wanted = useWanted()
    const isWanted = wanted !== false
    const [isHere, setIsHere] = useState(false)
    const canLeave = typeof wanted === 'function'
    const leave: TakeBack = why => (canLeave ? wanted(why) : false)
    useLayerPlace({isOpen: canLeave && !isHere, covers: false, leave})

    // What can't be loaded is taken back: the next press tries again.
    const failed = useEffectEvent(() => void leave('back'))
    useLayoutEffect(() => {
      if (!isWanted || isHere) return
      // Before the next frame. A host that suspends would come a third of a second later.
      if (Host.isLoaded()) return setIsHere(true)
      let isOver = false
      Host.preload().then(
        () => !isOver && setIsHere(true),
        () => !isOver && failed(),
      )
      return () => {
        isOver = true
      }
    }, [isWanted, isHere])
    return (
      isHere && (
        // What waits for more code goes on around it.
        <Suspense>
          <Host />
        </Suspense>
      )
    )
  }
  return Object.assign(Awaited, {preload: Host.preload})
}

/** For the dialogs that any screen may open. */
export const opened = (control: DialogControl) => () =>
  control.awaited!.useValue() && (() => control.close())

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
  return isOpen ? closeHomeCamera : isPulled
}
