/** The app's own sheet and everything its pages are built of: a new panel from below is one of these. */
export {SheetChips, SheetField, SheetNoteText} from './fields'
export {type SheetInk, useSheetInk} from './ink'
export {MirvakSheet} from './MirvakSheet'
export {SHEET} from './metrics'
export {
  type SheetAction,
  SheetHead,
  SheetHeadBridge,
  type SheetIcon,
  SheetPageActive,
  useSheetAction,
  useSheetBare,
  useSheetGrow,
  useSheetHead,
  useSheetTitle,
  useSheetUnsaved,
} from './page'
export {SheetGroup, SheetRow, SheetSwitchRow} from './rows'
export {SheetButton} from './SheetButton'
export {SheetEditor} from './SheetEditor'
export {type SheetFact, SheetFacts} from './SheetFacts'
export {SheetScroll} from './SheetScroll'
export {SheetSectionTitle} from './SheetSectionTitle'
export {useSheetPages} from './useSheetPages'
