/** How a question for one of the phone's facilities stands. */
export type PermissionAnswer = 'granted' | 'denied' | 'undetermined'
