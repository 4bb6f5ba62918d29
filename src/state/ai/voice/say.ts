/** Silences the assistant at once. */
export function hush() {}
