import * as Haptics from 'expo-haptics'

export type HapticStyle = 'Light' | 'Medium' | 'Heavy'
export type HapticNotice = 'Success' | 'Warning' | 'Error'

/** Whether a feedback is wanted is the user's choice: views go through their own hook. */
export function playImpact(style: HapticStyle) {
  Haptics.impactAsync(Haptics.ImpactFeedbackStyle[style]).catch(() => {})
}

export function playNotice(notice: HapticNotice) {
  Haptics.notificationAsync(Haptics.NotificationFeedbackType[notice]).catch(() => {})
}

export function playSelection() {
  Haptics.selectionAsync().catch(() => {})
}
