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

/** The phone's own feedback, as its system uses it. */
export function playSystemHaptic(kind: 'confirm' | 'reject' | 'key') {
  const {Confirm, Reject, Virtual_Key} = Haptics.AndroidHaptics
  const type = {confirm: Confirm, reject: Reject, key: Virtual_Key}[kind]
  Haptics.performAndroidHapticsAsync(type).catch(() => {})
}

export function playSelection() {
  Haptics.selectionAsync().catch(() => {})
}
