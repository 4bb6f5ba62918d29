// The address is confirmed in the settings, which are still to come: until then nobody has to.

export const useEmail = (): {needsEmailVerification: boolean} => ({needsEmailVerification: false})

/** Opens the dialog in which the address is confirmed. */
export const useEmailDialogControl = (): {open: () => void} => ({open() {}})
