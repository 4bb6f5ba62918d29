/** A phone's own stack keeps the screens that lie under another. */
export {}
