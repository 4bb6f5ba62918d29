import {type ReactNode, useEffect, useRef, useState} from 'react'
import {type HostInstance, type StyleProp, View, type ViewStyle} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import {useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useSteps} from '@/components/Dialog/useSteps'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  type ContextMenuControl,
  createHover,
  MenuContext,
  type MenuState,
  useContextMenuContext,
} from './context'
import {type Finger, getHoveredHoverable, hasMoved, type Rect} from './hover'

export {TriggerClone} from './clone'
export {type ContextMenuControl, useContextMenuItemContext} from './context'
export {getHoveredHoverable} from './hover'
export {Divider, Item, ItemIcon, ItemText, LabelText} from './items'
export {Outer} from './Outer'

/** A menu that opens when its trigger is held. */
export function Root({children}: {children?: ReactNode}) {
  const {phase, steps} = useSteps()
  const [measurement, setMeasurement] = useState<Rect>()
  const [clone, setClone] = useState<ReactNode>()
  const [label, setLabel] = useState('')
  const [isDrawn, setDrawn] = useState(false)
  const [hover] = useState(createHover)
  const presses = useRef(new Map<string, () => void>())
  const startRef = useRef(() => {})
  const state: MenuState = {
    ...hover,
    phase,
    gone: steps.gone,
    isDrawn,
    setDrawn,
    measurement,
    clone,
    setClone,
    label,
    setLabel,
    presses,
    startRef,
    show(rect) {
      setMeasurement(rect)
      steps.open()
    },
    control: {isOpen: phase === 'open', open: () => startRef.current(), close: steps.close},
  }
  return <MenuContext.Provider value={state}>{children}</MenuContext.Provider>
}

interface TriggerProps {
  /** What the held control is called, for a screen reader. */
  label: string
  style?: StyleProp<ViewStyle>
  children: ReactNode | ((trigger: {IS_NATIVE: true; control: ContextMenuControl}) => ReactNode)
}

const HOLD = 400

export function Trigger({label, style, children}: TriggerProps) {
  const menu = useContextMenuContext()
  const {control, isDrawn, startRef, show, setClone, setLabel, presses} = menu
  const {hovered, hoverables, offset, edge} = menu
  const haptics = useHaptics()
  const view = useRef<HostInstance>(null)
  const drawn = typeof children === 'function' ? children({IS_NATIVE: true, control}) : children

  const open = () => {
    view.current?.measureInWindow((x, y, width, height) => {
      if (!width || !height) return
      haptics('Medium')
      setClone(drawn)
      setLabel(label)
      show({x, y, width, height})
    })
  }
  useEffect(() => {
    startRef.current = open
  })
  const letGo = (id: string) => presses.current.get(id)?.()
  /** Where the finger rests since it opened the menu. */
  const resting = useSharedValue<Finger | null>(null)

  const hold = usePanGesture({
    // @ts-expect-error In a browser the list goes on scrolling; the library's types leave it out.
    touchAction: 'pan-y',
    activateAfterLongPress: HOLD,
    // Holding alone opens it: a drag of just the slop would, too.
    minDistance: 10_000,
    onActivate: ({absoluteX, absoluteY}) => {
      'worklet'
      resting.set({absoluteX, absoluteY})
      scheduleOnRN(open)
    },
    onUpdate: event => {
      'worklet'
      const from = resting.get()
      if (from && !hasMoved(from, event)) return
      resting.set(null)
      const finger = {absoluteX: event.absoluteX - edge.get(), absoluteY: event.absoluteY}
      hovered.set(getHoveredHoverable(finger, hoverables, offset))
    },
    onDeactivate: () => {
      'worklet'
      const id = hovered.get()
      if (id) scheduleOnRN(letGo, id)
      hovered.set(null)
    },
  })
  return (
    <GestureDetector gesture={hold}>
      <View ref={view} collapsable={false} style={[style, isDrawn && {opacity: 0}]}>
        {drawn}
      </View>
    </GestureDetector>
  )
}
