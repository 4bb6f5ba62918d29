import {Children, createContext, isValidElement, type ReactNode, useContext} from 'react'
import {View} from 'react-native'
import * as Layout from '@/components/Layout'
import {atoms as a, useTheme} from '@/components/theme'

const Embedded = createContext(false)
Embedded.displayName = 'EmbeddedStudioContext'

/** Set around a screen that the studio shows under a header of its own. */
export const EmbeddedStudioProvider = Embedded.Provider

/** Whether the screen stands inside the studio, which draws the header. */
export const useIsHosted = () => useContext(Embedded)

const HEADERS: unknown[] = [Layout.Header.Outer, Layout.ViewHeader]

const withoutHeader = (children: ReactNode) =>
  Children.toArray(children).filter(
    child => !(isValidElement(child) && HEADERS.includes(child.type)),
  )

interface Props {
  children: ReactNode
  testID?: string
  contentMaxWidth?: number
  noInsetTop?: boolean
}

/** The frame of a seller's screen, which is opened by itself or inside the studio. */
export function StudioScreen({children, testID, contentMaxWidth, noInsetTop}: Props) {
  const {atoms} = useTheme()
  if (useIsHosted()) return <View style={a.flex_1}>{withoutHeader(children)}</View>
  return (
    <Layout.Screen testID={testID} noInsetTop={noInsetTop} style={atoms.bg}>
      {contentMaxWidth ? (
        <View style={[a.flex_1, a.w_full, a.self_center, {maxWidth: contentMaxWidth}]}>
          {children}
        </View>
      ) : (
        <Layout.Center style={a.flex_1}>{children}</Layout.Center>
      )}
    </Layout.Screen>
  )
}
