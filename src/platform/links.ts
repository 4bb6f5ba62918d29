import * as WebBrowser from 'expo-web-browser'
import {Linking} from 'react-native'

/** Opens an address with whatever the phone has for it (another app, the browser, mail, telephone). */
export async function openOutside(address: string): Promise<void> {
  await Linking.openURL(address)
}

export function canOpenOutside(address: string): Promise<boolean> {
  return Linking.canOpenURL(address)
}

/** Opens a web page over the app. */
export async function openInAppBrowser(
  address: string,
  {toolbar, controls}: {toolbar?: string; controls?: string} = {},
): Promise<void> {
  await WebBrowser.openBrowserAsync(address, {
    toolbarColor: toolbar,
    controlsColor: controls,
    createTask: false,
  })
}

/** The address that started the app, if one did. */
export async function getInitialLink(): Promise<string | null> {
  return (await Linking.getInitialURL()) ?? null
}

/** Calls the listener with every address that reaches the running app. */
export function onLink(listener: (address: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({url}) => listener(url))
  return () => subscription.remove()
}
