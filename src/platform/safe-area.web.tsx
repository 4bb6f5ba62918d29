/*
 * Fills the safe area library's two contexts with the preview's insets and the window's size, in
 * place of the library's own measuring provider, so that useSafeAreaInsets answers with what the
 * preview has set.
 */
import type {ReactNode} from 'react'
import {useWindowDimensions} from 'react-native'
import {SafeAreaFrameContext, SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {preview} from './preview'

export {SafeAreaInsetsContext, useSafeAreaInsets} from 'react-native-safe-area-context'

export function SafeAreaProvider({children}: {children?: ReactNode}) {
  const insets = preview.insets.useValue()
  const {width, height} = useWindowDimensions()
  return (
    <SafeAreaFrameContext.Provider value={{x: 0, y: 0, width, height}}>
      <SafeAreaInsetsContext.Provider value={insets}>{children}</SafeAreaInsetsContext.Provider>
    </SafeAreaFrameContext.Provider>
  )
}
