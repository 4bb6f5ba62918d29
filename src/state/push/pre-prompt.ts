/** Offers to turn notifications on. Whether they are on in the end; nothing offers it yet. */
export const usePushPrePrompt = () => async () => false
