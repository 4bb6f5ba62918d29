import {
  Children,
  type ComponentProps,
  createContext,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import {type HostInstance, View} from 'react-native'
import {createStore, type Store, useStore} from '@/base/store'
import {useIsKeyboardVisible} from '@/components/controls/useIsKeyboardVisible'
import {createPortalGroup, Portal} from '@/components/Portal/Portal'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider, useAlf} from '@/components/theme'
import {Bubble} from './Bubble'
import type {Rect} from './place'

type Place = Store<Rect | undefined>

interface TooltipState {
  position: 'top' | 'bottom'
  visible: boolean
  onVisibleChange: (visible: boolean) => void
  /** Where the target stands. The bubble alone is drawn for it. */
  place: Place
}

const TooltipContext = createContext<TooltipState>({
  position: 'bottom',
  visible: false,
  onVisibleChange() {},
  place: createStore<Rect | undefined>(undefined),
})
TooltipContext.displayName = 'TooltipContext'

const inSheets = createPortalGroup()
/** The view that a sheet's tooltips are measured against. */
const SheetContext = createContext<RefObject<HostInstance | null> | null>(null)
SheetContext.displayName = 'TooltipSheetContext'

interface OuterProps extends Partial<Omit<TooltipState, 'place'>> {
  children?: ReactNode
}

/** A hint that points at its `Target` while its owner wants it. */
export function Outer({
  children,
  position = 'bottom',
  visible = false,
  onVisibleChange = () => {},
}: OuterProps) {
  const [place] = useState(() => createStore<Rect | undefined>(undefined))
  return (
    <TooltipContext.Provider value={{position, visible, onVisibleChange, place}}>
      {children}
    </TooltipContext.Provider>
  )
}

export function Target({children}: {children?: ReactNode}) {
  const {visible, place} = useContext(TooltipContext)
  const sheet = useContext(SheetContext)
  const target = useRef<HostInstance>(null)
  const isLaidOut = useRef(false)
  const [keyboard] = useIsKeyboardVisible()
  const measure = () => {
    if (!visible) return place.set(undefined)
    if (!isLaidOut.current) return
    const keep = (x: number, y: number, width: number, height: number) => {
      if (x === undefined || y === undefined || !width || !height) return
      place.set({x, y, width, height})
    }
    if (sheet?.current) target.current?.measureLayout(sheet.current, keep)
    else target.current?.measureInWindow(keep)
  }
  const measureAnew = useEffectEvent(measure)
  useEffect(() => measureAnew(), [visible, sheet, keyboard])
  return (
    <View
      collapsable={false}
      ref={target}
      onLayout={() => {
        if (isLaidOut.current) return
        isLaidOut.current = true
        measure()
      }}
    >
      {children}
    </View>
  )
}

export function Content({children, label}: {children?: ReactNode; label: string}) {
  const {position, visible, onVisibleChange, place} = useContext(TooltipContext)
  const {themeName} = useAlf()
  const Layer = useContext(SheetContext) ? inSheets.Portal : Portal
  if (!visible) return null
  return (
    <Layer>
      <ThemeProvider theme={themeName}>
        <Placed
          label={label}
          position={position}
          place={place}
          onClose={() => onVisibleChange(false)}
        >
          {children}
        </Placed>
      </ThemeProvider>
    </Layer>
  )
}

function Placed({place, ...rest}: Omit<ComponentProps<typeof Bubble>, 'target'> & {place: Place}) {
  const target = useStore(place)
  return target && <Bubble {...rest} target={target} />
}

/** A bubble with one line for each of the texts in it. */
export function TextBubble({children}: {children?: ReactNode}) {
  const lines = Children.toArray(children)
  return (
    <Content label={lines.join(' ')}>
      <View style={a.gap_xs}>
        {lines.map((line, index) => (
          <Text key={index} style={[a.text_sm, a.leading_snug]}>
            {line}
          </Text>
        ))}
      </View>
    </Content>
  )
}

/** Round a sheet's content: its tooltips are drawn in the sheet. */
export function SheetCompatProvider({children}: {children?: ReactNode}) {
  const sheet = useRef<HostInstance>(null)
  return (
    <inSheets.Provider>
      <SheetContext.Provider value={sheet}>
        <View ref={sheet} collapsable={false} style={a.flex_1}>
          {children}
        </View>
      </SheetContext.Provider>
      <inSheets.Outlet />
    </inSheets.Provider>
  )
}
SheetCompatProvider.displayName = 'TooltipSheetCompatProvider'
