import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import {useAskBeforeChange} from '@/components/forms/hold'
import type {FilledIconComponent} from '@/components/icons/filled'
import type {IconComponent} from '@/components/icons/template'

export type SheetIcon = IconComponent | FilledIconComponent

export interface SheetAction {
  icon: SheetIcon
  label: string
  /** The label serves when it is absent. */
  hint?: string
  testID?: string
  onPress: () => void
}

/** Where a page's title and action go: to the sheet around, or to the host that shows the page. */
interface HeadSlots {
  setTitle(title: string): void
  setAction(action: SheetAction | null): void
}

/** What a page may ask of its card. */
interface CardControls {
  grow(): void
  shrink(): void
  /** The height of the page's content, when the sheet is to be as high; 0 to let go. */
  reportFit(height: number): void
  setBare(bare: boolean): void
}

const nowhere = () => {}

export const HeadSlotsContext = createContext<HeadSlots>({setTitle: nowhere, setAction: nowhere})
HeadSlotsContext.displayName = 'SheetHeadSlots'

export const CardControlsContext = createContext<CardControls>({
  grow: nowhere,
  shrink: nowhere,
  reportFit: nowhere,
  setBare: nowhere,
})
CardControlsContext.displayName = 'SheetCardControls'

export const BareContext = createContext(false)
BareContext.displayName = 'SheetBare'

export const BottomInsetContext = createContext(0)
BottomInsetContext.displayName = 'SheetBottomInset'

/** A page with something that nobody has saved. */
export interface UnsavedPage {
  isTop: boolean
  isSaving: boolean
}

/** Tells the sheet of such a page. Returns what takes that back. */
export const HoldContext = createContext<(page: UnsavedPage) => () => void>(() => nowhere)
HoldContext.displayName = 'SheetHold'

const PageActive = createContext(true)
PageActive.displayName = 'SheetPageActive'

/** A stack wraps each of its pages in one: only the top page speaks to the sheet's head. */
export function SheetPageActive({active, children}: {active: boolean; children: ReactNode}) {
  return <PageActive.Provider value={active}>{children}</PageActive.Provider>
}

interface BridgeProps {
  onTitle: (title: string) => void
  onAction: (action: SheetAction | null) => void
  children: ReactNode
}

/** Shows sheet pages outside a sheet: the host draws their title and action itself. */
export function SheetHeadBridge({onTitle, onAction, children}: BridgeProps) {
  const [latest] = useState(() => ({onTitle, onAction}))
  useEffect(() => {
    Object.assign(latest, {onTitle, onAction})
  }, [latest, onTitle, onAction])
  const [slots] = useState<HeadSlots>(() => ({
    setTitle: title => latest.onTitle(title),
    setAction: action => latest.onAction(action),
  }))
  return <HeadSlotsContext.Provider value={slots}>{children}</HeadSlotsContext.Provider>
}

/** The page's title becomes the head's title while the page is on top. */
export function useSheetTitle(title: string) {
  const active = useContext(PageActive)
  const {setTitle} = useContext(HeadSlotsContext)
  useEffect(() => {
    if (active) setTitle(title)
  }, [active, setTitle, title])
}

export const useSheetHead = useSheetTitle

/** A page's title. It takes no room in the page. */
export function SheetHead({title}: {title: string}) {
  useSheetTitle(title)
  return null
}

/** The round button at the end of the head, as long as the page is on top. */
export function useSheetAction(action: SheetAction | null) {
  const active = useContext(PageActive)
  const {setAction} = useContext(HeadSlotsContext)
  useEffect(() => {
    if (active) setAction(action)
  }, [active, setAction, action])
  useEffect(() => {
    if (active) return () => setAction(null)
  }, [active, setAction])
}

export function useSheetGrow() {
  const {grow, shrink} = useContext(CardControlsContext)
  return {grow, shrink}
}

/**
 * As long as something would be lost with the page, the sheet asks before it goes. What `waits` for its writer is not
 * lost when somebody else takes the phone.
 */
export function useSheetUnsaved(isUnsaved: boolean, waits = false, isSaving = false) {
  const isTop = useContext(PageActive)
  const hold = useContext(HoldContext)
  useAskBeforeChange(isUnsaved, waits)
  useEffect(() => {
    if (isUnsaved) return hold({isTop, isSaving})
  }, [hold, isSaving, isTop, isUnsaved])
}

/** The page shows no head, only the handle. */
export function useSheetBare(bare = true) {
  const active = useContext(PageActive)
  const {setBare} = useContext(CardControlsContext)
  useEffect(() => {
    if (!active) return
    setBare(bare)
    return () => setBare(false)
  }, [active, bare, setBare])
}
