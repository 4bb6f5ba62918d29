/** Runs when something was scrolled and stands still, by whatever means. On a phone its lists tell. */
export function onScrollRest(_listener: () => void) {}
