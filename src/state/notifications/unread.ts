// Notifications are not read yet: none are unread.

/** The unread social notifications as they are shown: "", "7", "30+". */
export const useUnreadNotifications = (): string | undefined => ''

/** Those of the own backend. */
export const useMirvakUnreadCount = (): number | undefined => 0

/** Takes so many off the number at the app's icon. */
export function decrementBadgeCount(_by: number) {}
