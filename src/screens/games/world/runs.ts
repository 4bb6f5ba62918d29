import {timeout} from '@/lib/async/wait'
import type {HapticStyle} from '@/platform/haptics'
import type {WorldAction} from '@/state/games/world-actions'

/** What the screen can ask of the world that it shows. */
export interface WorldHandle {
  /** Sets the walker in motion; 0 and 0 stop it. */
  steer: (x: number, z: number) => void
  /** Leads the walker into a place. */
  enter: (id: string) => Promise<void>
  /** Leads it out again. */
  leave: (id: string) => void
}

export interface RunHelp {
  view: () => WorldHandle | null
  /** The screen is still there. */
  isLive: () => boolean
  haptics: (style: HapticStyle) => void
  closeSheet: () => void
  openFriends: (action: Extract<WorldAction, {to: 'friends'}>) => void
  openGift: (place: string) => void
  dismiss: (action: Extract<WorldAction, {to: 'dismissInvite' | 'dismissResume'}>) => void
  go: (action: WorldAction) => void
}

/** A sheet is gone after this. */
export const SHEET_MS = 260
/** The walker comes out once the game has covered the world. */
export const LEAVE_MS = 600
/** A world that doesn't answer holds nobody up for longer. */
export const ENTER_LIMIT_MS = 5000

/** Carries out what was chosen at a place, one thing at a time. */
export function createRuns() {
  let isRunning = false

  async function run(help: RunHelp, action: WorldAction, place: string, fromSheet: boolean) {
    if (action.to === 'dismissInvite' || action.to === 'dismissResume') {
      help.haptics('Light')
      return help.dismiss(action)
    }
    if (isRunning) return
    if (action.to === 'friends') {
      help.closeSheet()
      if (fromSheet) await timeout(SHEET_MS)
      return help.openFriends(action)
    }
    isRunning = true
    try {
      help.haptics('Medium')
      if (fromSheet) {
        help.closeSheet()
        await timeout(SHEET_MS)
      }
      const view = help.view()
      view?.steer(0, 0)
      await Promise.race([view?.enter(place).catch(() => {}), timeout(ENTER_LIMIT_MS)])
      if (!help.isLive()) return
      if (action.to === 'gift') return help.openGift(place)
      help.go(action)
      await timeout(LEAVE_MS)
      if (help.isLive()) help.view()?.leave(place)
    } finally {
      isRunning = false
    }
  }
  return {run}
}
