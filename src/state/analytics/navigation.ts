let readScreen: () => string | undefined = () => undefined

/** The navigator, which stands above, tells here how to learn the focused screen's name. */
export function setScreenReader(read: () => string | undefined) {
  readScreen = read
}

/** Nothing before the navigator is ready. */
export function getNavigationMetadata(): {currentScreen: string} | undefined {
  const currentScreen = readScreen()
  return currentScreen ? {currentScreen} : undefined
}
