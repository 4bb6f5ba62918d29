export function keepSplash() {}
export function hideSplash() {}
